using Lumavale.Tests;

namespace Lumavale.Match3;

/// <summary>A game with its real kinds and match-3 settings, in which levels can be written and played.</summary>
public abstract class LevelTest : GameTest
{
    readonly CoreMatch3Settings? settingsBefore = CoreMatch3Settings.Registered;

    protected LevelTest()
    {
        Assert.True(ContentFolders.Open());
        Assets.Load<CoreMatch3Settings>("match3/settings").SetAsInstance();
    }

    /// <summary>A level authored beside the real ones; <paramref name="text"/> is its attributes, a <c>&gt;</c> and its children.</summary>
    protected Match3Level Author(string text)
    {
        string folder = Path.Combine(DataFolder.Path, "authored");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "level.xml"), $"<Match3Level {text}</Match3Level>");
        Assets.Mount(folder);
        return Assets.Load<Match3Level>("level");
    }

    public override void Dispose()
    {
        CoreMatch3Settings.Registered = settingsBefore;
        base.Dispose();
    }
}
