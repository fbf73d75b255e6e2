namespace Lumavale.Engine;

/// <summary>For texts that name a folder of assets (<see cref="NamesAttribute"/>).</summary>
public static class AssetFolder
{
    /// <summary>An empty folder can be meant. A misspelt one is told.</summary>
    public static string Parse(string folder)
    {
        if (folder == "" || Assets.HasAny(folder)) return folder;
        var known = Assets.Keys<Asset>("").SelectMany(key => key.Index().Where(letter => letter.Item == '/').Select(letter => key[..letter.Index]));
        return Spelling.FindMeant(folder, known) == null ? folder : throw new UnknownNameException($"There is no folder \"{folder}\"", folder, known);
    }
}
