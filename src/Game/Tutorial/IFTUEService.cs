namespace Lumavale.Tutorial;

/// <summary>Runs the tutorial, one section at a time, and remembers which sections the player has completed.</summary>
public interface IFTUEService : IService
{
    /// <summary>The section that is running; null for none.</summary>
    FTUESectionId? ActiveFTUE { get; }

    bool FTUEActive => ActiveFTUE != null;

    /// <summary>The running step of that section.</summary>
    IFTUEStep? ActiveStep { get; }

    /// <summary>False while no section may start.</summary>
    bool FTUEEnabled { get; }

    /// <summary>True once the present level's tutorial has begun, or the level has turned out to have none. The unattended game plays only then.</summary>
    bool LevelFTUEStarted { get; }

    /// <summary>True once the present level's tutorial has ended, or the level has turned out to have none.</summary>
    bool LevelFTUEComplete { get; }

    /// <summary>Reads the sections again, with the variants of the player's split tests.</summary>
    Task ReLoadFTUESections();

    bool HasCompletedFTUE(FTUESectionId section);

    /// <summary>Runs a section, unless another one is running. A section that fails or is cancelled counts as completed, and the caller gets the error.</summary>
    Task RunFTUE(FTUESectionId section, bool runIfAlreadyCompleted, bool saveCoreDataOnComplete);

    /// <summary>Runs the tutorial of the present level, if it has one.</summary>
    Task RunCurrentLevelFTUE();

    /// <summary>Ends the section that is running.</summary>
    /// <param name="markAsComplete">True to count it as completed at once, and not only when it has noticed its end.</param>
    /// <param name="forceClear">True to let the next section start at once, before this one has noticed its end.</param>
    void CancelFTUE(bool markAsComplete, bool forceClear);

    bool LevelHasFTUE(int level);

    /// <summary>False for a level without a tutorial.</summary>
    bool HasCompletedLevelFTUE(int level);

    bool LevelFTUEAlwaysPlays(int level);

    /// <summary>True when the level's tutorial lets the player try a booster for free.</summary>
    bool LevelHasFTUEForBooster(int level);

    /// <summary>True when the level has a tutorial that doesn't use hints. Such a level never gives hints, however often it is played.</summary>
    bool FTUEBlocksHintsOnLevel(int level);
}
