namespace Lumavale.Tutorial;

/// <summary>Guides the player through first times.</summary>
public interface IFTUEService : IService
{
    /// <summary>A section of the tutorial is running.</summary>
    bool FTUEActive { get; }

    /// <summary>The tutorial of the level lets the player try a booster, for nothing.</summary>
    bool LevelHasFTUEForBooster(int level);

    /// <summary>The tutorial of the present level, if it has one, has begun: the player may play.</summary>
    bool LevelFTUEStarted => true;

    /// <summary>What the running section waits for.</summary>
    IFTUEStep? ActiveStep => null;
}
