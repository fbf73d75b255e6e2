namespace Lumavale.Match3;

/// <summary>Holds the level that is played. The game's own service fills it.</summary>
public class Match3LevelService : IService
{
    public Match3Level? CurrentLevel { get; set; }

    /// <summary>The number under which the level was asked for.</summary>
    public int CurrentLevelIndex { get; set; }

    /// <summary>0 leaves it to the level or to chance.</summary>
    public int LevelSeed { get; set; }

    /// <summary>Lets go of what the level's file has loaded, and of the level.</summary>
    public virtual void UnloadLevel()
    {
        CurrentLevel?.UnloadBinaryLoadedCatalogAssets();
        CurrentLevel = null;
    }
}
