namespace Lumavale.Match3;

/// <summary>Holds the level that is played. The game's own service fills it.</summary>
public class Match3LevelService : IService
{
    public Match3Level? CurrentLevel { get; set; }

    /// <summary>The number under which the level was asked for.</summary>
    public int CurrentLevelIndex { get; set; }

    /// <summary>The seed of the level's random numbers; 0 for the level's own seed or a random one.</summary>
    public int LevelSeed { get; set; }

    /// <summary>Unloads the level and the assets that its file has loaded.</summary>
    public virtual void UnloadLevel()
    {
        CurrentLevel?.UnloadBinaryLoadedCatalogAssets();
        CurrentLevel = null;
    }
}
