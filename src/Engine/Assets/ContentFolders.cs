namespace Lumavale.Engine;

/// <summary>
/// Where a program's content lies. In a checkout that is <c>content</c> with the authored text and <c>artifacts/content</c> with the pictures
/// and fonts made from it; beside a published program one folder <c>content</c> holds both.
/// </summary>
public static class ContentFolders
{
    /// <summary>Opens them all; false, with a line in the log, when there is no content.</summary>
    public static bool Open()
    {
        if (Find() is not [var first, .. var others])
        {
            EngineLog.Error($"There is no content for {AppContext.BaseDirectory}");
            return false;
        }
        Assets.Open(first);
        foreach (string folder in others) Assets.Mount(folder);
        return true;
    }

    static string[] Find()
    {
        string published = Path.Combine(AppContext.BaseDirectory, "content");
        if (Directory.Exists(published)) return [published];
        for (string? folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
            if (File.Exists(Path.Combine(folder, "Lumavale.slnx")))
                return [.. new[] { Path.Combine(folder, "content"), Path.Combine(folder, "artifacts", "content") }.Where(Directory.Exists)];
        return [];
    }
}
