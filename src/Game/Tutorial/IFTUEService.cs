namespace Lumavale.Tutorial;

/// <summary>Guides the player through first times.</summary>
public interface IFTUEService : IService
{
    /// <summary>The section that is running.</summary>
    FTUESectionId? ActiveFTUE { get; }

    bool FTUEActive => ActiveFTUE != null;

    bool LevelHasFTUE(int level) => false;

    /// <summary>Also true for a level without a tutorial.</summary>
    bool HasCompletedLevelFTUE(int level) => true;

    bool LevelFTUEAlwaysPlays(int level) => false;

    /// <summary>The tutorial of the present level has come to its end.</summary>
    bool LevelFTUEComplete => true;

    /// <summary>The tutorial of the level wants the player to find the move without a hint.</summary>
    bool FTUEBlocksHintsOnLevel(int level) => false;

    bool HasCompletedFTUE(FTUESectionId section) => true;

    /// <summary>Does nothing while another section runs.</summary>
    Task RunFTUE(FTUESectionId section, bool runIfAlreadyCompleted, bool saveCoreDataOnComplete) => Task.CompletedTask;

    /// <summary>Ends the section that is running.</summary>
    void CancelFTUE(bool markAsComplete, bool forceClear) { }

    /// <summary>Runs what belongs to the start of the present level.</summary>
    Task RunCurrentLevelFTUE() => Task.CompletedTask;

    /// <summary>The tutorial of the level lets the player try a booster, for nothing.</summary>
    bool LevelHasFTUEForBooster(int level);

    /// <summary>The tutorial of the present level, if it has one, has begun: the player may play.</summary>
    bool LevelFTUEStarted => true;

    /// <summary>What the running section waits for.</summary>
    IFTUEStep? ActiveStep => null;
}
