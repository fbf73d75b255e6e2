namespace Lumavale.Tutorial;

/// <summary>Guides the player through first times, one section at a time, and remembers which they have seen.</summary>
public interface IFTUEService : IService
{
    /// <summary>The section that is running.</summary>
    FTUESectionId? ActiveFTUE { get; }

    bool FTUEActive => ActiveFTUE != null;

    /// <summary>What the running section waits for.</summary>
    IFTUEStep? ActiveStep { get; }

    /// <summary>Off, no section starts.</summary>
    bool FTUEEnabled { get; }

    /// <summary>The tutorial of the present level, if it has one, has begun: the player may play.</summary>
    bool LevelFTUEStarted { get; }

    /// <summary>The tutorial of the present level has come to its end.</summary>
    bool LevelFTUEComplete { get; }

    /// <summary>Takes the sections anew, with the variants of the player's split tests.</summary>
    Task ReLoadFTUESections();

    bool HasCompletedFTUE(FTUESectionId section);

    /// <summary>Does nothing while another section runs. One that fails or is cancelled counts as completed, and the caller gets the error.</summary>
    Task RunFTUE(FTUESectionId section, bool runIfAlreadyCompleted, bool saveCoreDataOnComplete);

    /// <summary>Runs what belongs to the start of the present level.</summary>
    Task RunCurrentLevelFTUE();

    /// <summary>Ends the section that is running.</summary>
    /// <param name="forceClear">The next one may start at once, before this one has noticed.</param>
    void CancelFTUE(bool markAsComplete, bool forceClear);

    bool LevelHasFTUE(int level);

    /// <summary>False for a level without a tutorial.</summary>
    bool HasCompletedLevelFTUE(int level);

    bool LevelFTUEAlwaysPlays(int level);

    /// <summary>The tutorial of the level lets the player try a booster, for nothing.</summary>
    bool LevelHasFTUEForBooster(int level);

    /// <summary>The level has a tutorial that makes no use of hints: then it gives none, however often it is played.</summary>
    bool FTUEBlocksHintsOnLevel(int level);
}
