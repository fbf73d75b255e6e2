namespace Lumavale.Utilities;

public sealed class Progress : DataProfile
{
    public int Level { get; set; }
}

/// <summary>A game that does nothing but save, and tells each time that it has; <see cref="SaveDataTests"/> kills it.</summary>
static class SavingGame
{
    static void Main(string[] folder)
    {
        var profile = Load(folder[0]);
        while (true)
        {
            profile.Level++;
            profile.WriteKey("text", TextOf(profile.Level));
            if (DataManager.Instance!.SaveProfile()) Console.WriteLine(profile.Level);
        }
    }

    /// <summary>Starts the engine anew.</summary>
    public static Progress Load(string folder)
    {
        DataFolder.Path = folder;
        FrameLoop.Start();
        return DataManager.Instance!.GetProfile<Progress>();
    }

    /// <summary>Long, and another one for each level.</summary>
    public static string TextOf(int level) => string.Concat(Enumerable.Repeat($"{level},", 200_000));
}
