using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.Tutorial;

namespace Lumavale.LevelFlow;

/// <summary>
/// The match-3 service of this game: it knows the player behind the level, and what an attempt costs and pays. This file begins and ends an
/// attempt; those beside it continue it, complete it and play its bonus.
/// </summary>
[DependsOn(typeof(IServerService), typeof(HapticService), typeof(IDeltaConfigService))]
public sealed partial class GameSpecificMatch3Service : Match3Service, IGameMatch3Service
{
    double openMatch3LevelTime;

    public event Func<bool>? OnBeforeFirstMoveSave;

    public static bool TestLevelEnabled => Match3TestLevel.IsInTestLevel;

    public override bool AllowMovesWhileCascading => true;

    /// <summary>A level that is tried out alone has no backend behind it.</summary>
    public BaseMatch3API Match3Api => field ??= TestLevelEnabled ? OfflineMatch3API.ForTestLevel() : new QVMatch3API();

    public BaseMatch3Settings Match3Settings => (BaseMatch3Settings)settings;

    /// <summary>For developers: levels that can be played in place of the game's.</summary>
    public Match3LevelTrack TestLevelTrack => Assets.Load<Match3LevelTrack>("levels/test-track");

    /// <summary>The number of the level that the player is to play; in the endless mode that of the round.</summary>
    public int NextLevelID =>
        Match3Api.PlayerData is IEndlessPlayerData { InEndlessMode: true } endless ? endless.EndlessModeRound : Match3Api.PlayerData.CurrentMatch3Level;

    [NotAuthored]
    public bool FirstMoveMade { get; private set; }

    [NotAuthored]
    public int PreviousWinStreak { get; set; }

    [NotAuthored]
    public int PreviousTotalWinStreak { get; private set; }

    /// <summary>The first move has cost a life, which a win gives back.</summary>
    [NotAuthored]
    public bool LifeConsumedForCurrentLevel { get; private set; }

    /// <summary>What was left when that life was taken.</summary>
    [NotAuthored]
    public int UserCurrentLivesDuringLevel { get; private set; }

    /// <summary>Rounds lost and levels left since the last win, in this run of the game.</summary>
    [NotAuthored]
    public int CurrentLoseStreak { get; private set; }

    /// <summary>Until the level ends.</summary>
    [NotAuthored]
    public bool EasyModeEnabled { get; private set; }

    /// <summary>Seconds since the level began.</summary>
    public float CurrentLevelScreenTime => (float)(Time.UnscaledNow - openMatch3LevelTime);

    static Match3BoosterService? Boosters => Service.TryGet<Match3BoosterService>();

    /// <summary>Completes with the next message of this kind.</summary>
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

    /// <summary>For developers: loads every level of the game; what is wrong with one stands in the log.</summary>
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
        board.OnHintsEnabledPredicate.Add(() => Service.TryGet<IFTUEService>()?.FTUEBlocksHintsOnLevel(levelService.CurrentLevelIndex) != true);
        // A swap is no advice to who holds a hammer.
        board.OnHintsEnabledPredicate.Add(() => Boosters is not { EnabledBooster.Length: > 0 });
        board.OnTileTapPerformed.Add(UseArmedBooster);
        board.OnTileForceTap.Add(() => IsBoosterForTapsArmed);
        board.OnAllowInputPredicate.Add(() => Boosters is not { BoosterIsActive: true });
        board.AllowGoalValidation.Add(() => Service.TryGet<Match3EffectsService>() is not { GoalFlyoutActive: true });
        board.FirstMoveMade += OnFirstMove;
        board.MoveMade += OnMove;
        // Before the level starts: those who hear of that must not read what the last one has left.
        (FirstMoveMade, LifeConsumedForCurrentLevel, chargeForContinueOnNextMove, CurrentLevelContinuesUsed) = (false, false, false, 0);
        (PreviousWinStreak, PreviousTotalWinStreak) = (Match3Api.PlayerData.CurrentStreak, Match3Api.PlayerData.CurrentTotalStreak);
        openMatch3LevelTime = Time.UnscaledNow;
    }

    public override Task<Match3Level?> EndLevel()
    {
        SkipLevelComplete();
        SkipEOR();
        Boosters?.ClearEnabledBooster();
        if (!LevelCompleted && LevelActive && BoardController != null && levelService.CurrentLevel != null && TurnsTaken > 0) CurrentLoseStreak++;
        EasyModeEnabled = false;
        return base.EndLevel();
    }

    /// <summary>From here on the level counts as lost until it is won, so that leaving the game saves neither life nor streak.</summary>
    void OnFirstMove()
    {
        var (player, level) = (Match3Api.PlayerData, BoardController!.Level);
        (FirstMoveMade, PreviousTotalWinStreak) = (true, player.CurrentTotalStreak);
        PreviousWinStreak = Match3Api.ResetWinStreak();
        Match3PreferencesGetSet.AddOneToCurrentLoseStreak();
        Match3Api.IncrementLevelAttempts();
        bool isSaveForced = IsSaveForced();

        var lives = player.Lives;
        if (!LifeConsumedForCurrentLevel && !lives.HasInfiniteLives && !level.InfiniteTurns && lives.LifeCount > (level.PreventLosingAllLives ? 1 : 0))
        {
            LifeConsumedForCurrentLevel = true;
            lives.ConsumeLife();
            UserCurrentLivesDuringLevel = lives.LifeCount;
        }
        if (PreviousTotalWinStreak > 0 || PreviousWinStreak > 0 || LifeConsumedForCurrentLevel || isSaveForced)
            Match3Api.SaveMatch3Data().Forget("Saving the first move");
    }

    /// <summary>Some listener has changed the record. One that fails may have done so before.</summary>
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

    /// <summary>The glove acts on swaps instead.</summary>
    static bool IsBoosterForTapsArmed => Boosters?.EnabledBooster is { Length: > 0 } armed && armed != "Glove";

    /// <summary>The board hears nothing of a tap that uses a booster. One that the booster refuses is no move.</summary>
    public Task<bool> UseArmedBooster(BoardPosition position, CancellationToken token = default)
    {
        if (Boosters is not { BoosterIsActive: false } boosters || !IsBoosterForTapsArmed || BoardController is not { } board) return Task.FromResult(false);
        var use = boosters.GetBoosterArchetype(boosters.EnabledBooster!).ApplyBooster(position, board, token);
        use.Forget("Using a booster");
        return Task.FromResult(use is not { IsCompletedSuccessfully: true, Result: false });
    }

    /// <summary>The server may change any kind and any view of one.</summary>
    void PatchKinds()
    {
        var (patcher, pairs) = (Service.Get<DeltaConfigService>(), ViewLibrary.ArchetypePairs);
        foreach (var kind in pairs.Select(pair => (Asset?)pair.ViewArchetype).Concat(pairs.Select(pair => pair.GameplayArchetype)).OfType<Asset>().Distinct())
            patcher.ApplyConfig(kind.Name, kind);
    }
}
