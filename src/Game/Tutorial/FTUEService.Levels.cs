using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Meta;

namespace Lumavale.Tutorial;

// Which section belongs to which level.
public sealed partial class FTUEService
{
    public sealed class LevelFTUE
    {
        public int Level;
        public FTUESectionId FTUE;
        /// <summary>True to run it also for a player who has completed it.</summary>
        public bool AlwaysPlay;
    }

    /// <summary>Sections that run on the board, when the level begins.</summary>
    public LevelFTUE[] levelFTUE = [];
    /// <summary>Sections that run in the hub, when the level is the player's next.</summary>
    public LevelFTUE[] preGameLevelFTUE = [];

    [NotAuthored]
    public bool LevelFTUEStarted { get; private set; }

    [NotAuthored]
    public bool LevelFTUEComplete { get; private set; }

    /// <summary>Always -1: no level can be without its tutorial. <see cref="FTUEEnabled"/> switches off all tutorials.</summary>
    public int Match3FTUEDisabledBelowLevel => -1;

    public bool AnyMatch3FTUEsDisabled => false;

    public IEnumerable<int> TutorialLevels => levelFTUE.Select(entry => entry.Level);

    public FTUESectionId? GetLevelFTUESectionId(int level) => FindEntry(level)?.FTUE;

    public bool LevelHasFTUE(int level) => FindEntry(level) != null;

    public bool HasCompletedLevelFTUE(int level) => FindEntry(level) is { } entry && HasCompletedFTUE(entry.FTUE);

    public bool LevelFTUEAlwaysPlays(int level) => FindEntry(level) is { AlwaysPlay: true };

    public bool LevelHasFTUEForBooster(int level) => HasStep<BoosterUse_FTUEStep>(level) == true;

    public bool LevelHasFTUEForObstacle(int level) => HasStep<ShowObstacleUnlockedPanelFTUEStep>(level) == true;

    public bool FTUEBlocksHintsOnLevel(int level) => HasStep<HintTileOutline_FtueStep>(level) == false;

    public LevelFTUE? GetPreGameFTUE(int level) => FTUEEnabled ? Array.Find(preGameLevelFTUE, entry => entry.Level == level) : null;

    public bool LevelHasPreGameFTUE(int level) => GetPreGameFTUE(level) != null;

    public int? GetPreGameFTUELevelIndex(FTUESectionId section) => FTUEEnabled ? Array.Find(preGameLevelFTUE, entry => entry.FTUE == section)?.Level : null;

    public bool HasCompletedPreGameLevelFTUE(int level) => !FTUEEnabled || (GetPreGameFTUE(level) is { } entry && HasCompletedFTUE(entry.FTUE));

    public async Task RunCurrentLevelFTUE()
    {
        var match3 = Service.Get<IMatch3Service>();
        var board = match3.BoardController;
        LevelFTUEStarted = true;
        try
        {
            if (IEndlessModeService.Active == null) await StartLevelFTUE(Service.Get<Match3LevelService>().CurrentLevelIndex);
        }
        finally
        {
            // The flag is set even after an error, because the player's power-ups wait for it. It isn't set if the board has changed, because the next level
            // has its own tutorial.
            if (match3.BoardController == board) LevelFTUEComplete = true;
        }
    }

    /// <summary>Marks the sections of a level as not completed, so that they run again.</summary>
    public void ForgetLevel(int level)
    {
        foreach (var entry in levelFTUE.Concat(preGameLevelFTUE))
            if (entry.Level == level) MarkFTUELocallyCompleted(entry.FTUE, isCompleted: false);
    }

    public Task StartLevelFTUE(int level) =>
        FindEntry(level) is { } entry ? RunFTUE(entry.FTUE, entry.AlwaysPlay, saveCoreDataOnComplete: true) : IntroduceObstacle(level);

    /// <summary>Shows the card of an obstacle that has no section, before the first attempt at the level that brings it.</summary>
    Task IntroduceObstacle(int level)
    {
        if (!FTUEEnabled || Service.Get<IGameMatch3Service>().Match3Api.PlayerData.CurrentMatch3LevelAttempts != 0) return Task.CompletedTask;
        var card = Array.Find(BaseMatch3Settings.Instance.ObstacleUnlockSettings, obstacle => obstacle.UnlockLevel == level);
        return card == null ? Task.CompletedTask : ShowObstacleUnlockedPanelFTUEStep.Show(card);
    }

    // This must be quick, as a resting board calls it in every frame.
    LevelFTUE? FindEntry(int level)
    {
        foreach (var entry in levelFTUE)
            if (entry.Level == level) return entry;
        return null;
    }

    /// <summary>Null for a level without a section.</summary>
    bool? HasStep<T>(int level) where T : FTUEStep => FindSection(FindEntry(level)?.FTUE)?.steps.Exists(static step => step is T);

    void ListenToLevels()
    {
        // Both are needed: the level's machine can begin with the card before the level, and can load several levels in turn.
        GameFSM.FSM.OnStateEntered += state => { if (state == FSM_Match3.FSM) ResetProgress(); };
        FSM_Match3.FSM.OnStateEntered += state => { if (state.Name == Match3States.LoadLevel) ResetProgress(); };
        EventManager.Listen<LevelBoardDestroyedEvent>(OnBoardDestroyed);

        void ResetProgress()
        {
            LevelFTUEStarted = false;
            LevelFTUEComplete = false;
        }
    }

    void OnBoardDestroyed()
    {
        if (ActiveFTUE is not { } running) return;
        EngineLog.Warning($"Cancelling ftue while its incomplete. {running}");
        // Whatever the warning says, a section that doesn't belong to the board goes on.
        if (Array.Exists(levelFTUE, entry => entry.FTUE == running)) cancelFTUESource?.Cancel();
    }
}
