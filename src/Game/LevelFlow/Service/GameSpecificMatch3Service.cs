using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.Meta;
using Lumavale.Tutorial;

namespace Lumavale.LevelFlow;

/// <summary>
/// The match-3 service of this game. It knows the player behind the level, and what an attempt costs and pays. This file begins and ends an attempt; the others
/// continue it, complete it and play its bonus.
/// </summary>
[DependsOn(typeof(IServerService), typeof(HapticService), typeof(IDeltaConfigService))]
public sealed partial class GameSpecificMatch3Service : Match3Service, IGameMatch3Service
{
    double openMatch3LevelTime;

    public event Func<bool>? OnBeforeFirstMoveSave;

    public static bool TestLevelEnabled => Match3TestLevel.IsInTestLevel;

    public override bool AllowMovesWhileCascading => true;

    /// <summary>The player's record. In a level that a developer plays alone, it has no backend.</summary>
    public BaseMatch3API Match3Api => field ??= TestLevelEnabled ? OfflineMatch3API.ForTestLevel() : new QVMatch3API();

    public BaseMatch3Settings Match3Settings => (BaseMatch3Settings)settings;

    /// <summary>For developers: levels that can be played instead of the game's own.</summary>
    public Match3LevelTrack TestLevelTrack => Assets.Load<Match3LevelTrack>("levels/test-track");

    /// <summary>Number of the level that the player plays next; in the endless mode, of the round.</summary>
    public int NextLevelID =>
        Match3Api.PlayerData is IEndlessPlayerData { InEndlessMode: true } endless ? endless.EndlessModeRound : Match3Api.PlayerData.CurrentMatch3Level;

    [NotAuthored]
    public bool FirstMoveMade { get; private set; }

    [NotAuthored]
    public int PreviousWinStreak { get; set; }

    [NotAuthored]
    public int PreviousTotalWinStreak { get; private set; }

    /// <summary>True when the first move has cost a life, which a win gives back.</summary>
    [NotAuthored]
    public bool LifeConsumedForCurrentLevel { get; private set; }

    /// <summary>Number of lives that were left after the first move had cost one.</summary>
    [NotAuthored]
    public int UserCurrentLivesDuringLevel { get; private set; }

    /// <summary>For analytics: number of rounds lost and levels left since the last win, in this run of the game.</summary>
    [NotAuthored]
    public int CurrentLoseStreak { get; private set; }

    /// <summary>True from <see cref="EnableEasyModeNextLevel"/> until the level ends. No rule reads it.</summary>
    [NotAuthored]
    public bool EasyModeEnabled { get; private set; }

    /// <summary>Seconds since the level began.</summary>
    public float CurrentLevelScreenTime => (float)(Time.UnscaledNow - openMatch3LevelTime);

    static Match3BoosterService? Boosters => Service.TryGet<Match3BoosterService>();

    /// <summary>Completes with the next message of type <typeparamref name="T"/>.</summary>
    public static Task<T> WaitForEvent<T>() where T : struct
    {
        var message = new TaskCompletionSource<T>();
        EventManager.Listen<T>(Hear);
        return message.Task;

        void Hear(object sender, T payload)
        {
            EventManager.RemoveListener<T>(Hear);
            message.TrySetResult(payload);
        }
    }

    public override async Task InitEssentials()
    {
        var step = new StartupStepRecorder("Service Initialization Essentials", nameof(GameSpecificMatch3Service));
        await base.InitEssentials();
        EventManager.Listen<Match3GameShouldEndEvent>(() => FSM_Match3.FSM.ChangeState(Match3States.EndOfRound));
        Match3Api.Initialize();
        await Match3Api.LoadMatch3Data();
        PatchKinds();
        BoardHaptics.Listen(Service.Get<HapticService>());
        step.SendComplete();
        if (settings.Match3AssetLoader!.MainLevelTrack is { } track && track.UnitTestedLevelCount != track.LevelCount)
            EngineLog.Error("Not all main track levels are being unit tested!");
    }

    public override Task InitFinal()
    {
        EventManager.Listen<Match3ControlSchemeChangedEvent>(() => BoardUI?.OnControlSchemeChanged());
        return base.InitFinal();
    }

    /// <summary>For developers: loads every level of the game, so that whatever is wrong with one is logged.</summary>
    public void RunStressTest()
    {
        EngineLog.Info("Starting stress test, loading levels...");
        EngineLog.Info($"Beginning stress test with {Assets.LoadAll<Match3Level>("levels").Count()} levels");
    }

    public void EnableEasyModeNextLevel() => EasyModeEnabled = true;

    public void ToggleAutoWin(bool autoWin) => AutoWin = autoWin;

    public bool IsBoosterUnlocked(string boosterType)
    {
        var player = Match3Api.PlayerData;
        return player.BoostersUnlocked.ElementAtOrDefault(BoosterTypes.GetBoosterUnlockPositionInArray(boosterType))
            || Match3Settings.BoosterUnlockSettings.Any(unlock => unlock.BoosterId == boosterType && unlock.UnlockLevel < player.CurrentMatch3Level);
    }

    public int GetBoosterUnlockedLevel(string boosterType) => Match3Settings.BoosterUnlockSettings.First(unlock => unlock.BoosterId == boosterType).UnlockLevel;

    // ---- One attempt ----

    public override void CreateLevelBoard(bool recordLevel = false)
    {
        base.CreateLevelBoard(recordLevel);
        var board = BoardUI!;
        // The rounds of the endless mode have numbers, too, but no lessons.
        if (IEndlessModeService.Active == null)
            board.OnHintsEnabledPredicate.Add(() => Service.TryGet<IFTUEService>()?.FTUEBlocksHintsOnLevel(levelService.CurrentLevelIndex) != true);
        // A hint shows a swap, which does not help a player who holds a booster.
        board.OnHintsEnabledPredicate.Add(() => Boosters is not { EnabledBooster.Length: > 0 });
        board.OnTileTapPerformed.Add(UseArmedBooster);
        board.OnTileForceTap.Add(() => IsBoosterForTapsArmed);
        board.OnAllowInputPredicate.Add(() => Boosters is not { BoosterIsActive: true });
        board.AllowGoalValidation.Add(() => Service.TryGet<Match3EffectsService>() is not { GoalFlyoutActive: true });
        board.FirstMoveMade += OnFirstMove;
        board.MoveMade += OnMove;
        // Set before the level starts, because listeners of the start must not read the values of the last level.
        FirstMoveMade = false;
        LifeConsumedForCurrentLevel = false;
        CurrentLevelContinuesUsed = 0;
        PreviousWinStreak = Match3Api.PlayerData.CurrentStreak;
        PreviousTotalWinStreak = Match3Api.PlayerData.CurrentTotalStreak;
        openMatch3LevelTime = Time.UnscaledNow;
    }

    public override Task<Match3Level?> EndLevel()
    {
        SkipLevelComplete();
        SkipEOR();
        Boosters?.ClearEnabledBooster();
        bool isPlayed = LevelActive && BoardController != null && levelService.CurrentLevel != null;
        if (isPlayed && !LevelCompleted && TurnsTaken > 0) CurrentLoseStreak++;
        EasyModeEnabled = false;
        ForgetContinue();
        return base.EndLevel();
    }

    /// <summary>From here on the level counts as lost until it is won, so that leaving the game saves neither life nor streak.</summary>
    void OnFirstMove()
    {
        var player = Match3Api.PlayerData;
        var level = BoardController!.Level;
        FirstMoveMade = true;
        PreviousTotalWinStreak = player.CurrentTotalStreak;
        PreviousWinStreak = Match3Api.ResetWinStreak();
        Match3PreferencesGetSet.AddOneToCurrentLoseStreak();
        Match3Api.IncrementLevelAttempts();
        bool isSaveForced = IsSaveForced();

        var lives = player.Lives;
        bool isFree = lives.HasInfiniteLives || level.InfiniteTurns;
        int sparedLives = level.PreventLosingAllLives ? 1 : 0;
        if (!LifeConsumedForCurrentLevel && !isFree && lives.LifeCount > sparedLives)
        {
            LifeConsumedForCurrentLevel = true;
            lives.ConsumeLife();
            UserCurrentLivesDuringLevel = lives.LifeCount;
        }
        bool hadStreak = PreviousTotalWinStreak > 0 || PreviousWinStreak > 0;
        if (hadStreak || LifeConsumedForCurrentLevel || isSaveForced) Match3Api.SaveMatch3Data().Forget("Saving the first move");
    }

    /// <summary>
    /// True when a listener has changed the player's record. A listener that fails counts, too, because it may have changed the record before.
    /// </summary>
    bool IsSaveForced()
    {
        try { return OnBeforeFirstMoveSave?.GetInvocationList().Any(asked => ((Func<bool>)asked)()) == true; }
        catch (Exception error)
        {
            EngineLog.Exception(error, "The first move");
            return true;
        }
    }

    void OnMove()
    {
        TurnsTaken++;
        if (chargeForContinueOnNextMove) continuePayment = ChargeContinue();
    }

    /// <summary>True while the player holds a booster that is used by a tap. The glove is used by a swap.</summary>
    static bool IsBoosterForTapsArmed => Boosters?.EnabledBooster is { Length: > 0 } and not "Glove";

    /// <summary>
    /// Uses the booster in the player's hand where the board was tapped. True when that has used up the tap; false leaves the tap to the board.
    /// </summary>
    public Task<bool> UseArmedBooster(BoardPosition position, CancellationToken token = default)
    {
        if (Boosters is not { BoosterIsActive: false } boosters || !IsBoosterForTapsArmed || BoardController is not { } board) return Task.FromResult(false);
        var use = boosters.GetBoosterArchetype(boosters.EnabledBooster!).ApplyBooster(position, board, token);
        use.Forget("Using a booster");
        return Task.FromResult(use is not { IsCompletedSuccessfully: true, Result: false });
    }

    /// <summary>Applies the server's changes to the kinds and their views.</summary>
    void PatchKinds()
    {
        var patcher = Service.Get<DeltaConfigService>();
        var pairs = ViewLibrary.ArchetypePairs;
        foreach (var kind in pairs.Select(pair => (Asset?)pair.ViewArchetype).Concat(pairs.Select(pair => pair.GameplayArchetype)).OfType<Asset>().Distinct())
            patcher.ApplyConfig(kind.Name, kind);
    }
}
