namespace Lumavale.Tutorial;

/// <summary>Guides the player through first times.</summary>
public interface IFTUEService : IService
{
    /// <summary>The section that is running.</summary>
    FTUESectionId? ActiveFTUE { get; }

    bool FTUEActive => ActiveFTUE != null;

    bool LevelHasFTUE(int level) => false;

    /// <summary>The tutorial of the level lets the player try a booster, for nothing.</summary>
    bool LevelHasFTUEForBooster(int level);

    /// <summary>The tutorial of the present level, if it has one, has begun: the player may play.</summary>
    bool LevelFTUEStarted => true;

    /// <summary>What the running section waits for.</summary>
    IFTUEStep? ActiveStep => null;
}
