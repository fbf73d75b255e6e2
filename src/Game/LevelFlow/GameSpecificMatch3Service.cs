using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.LevelFlow;

/// <summary>The match-3 service of this game: it knows the player behind the level and brings boosters and effects to each board.</summary>
[DependsOn(typeof(IServerService))]
public sealed partial class GameSpecificMatch3Service : Match3Service, IGameMatch3Service
{
    /// <summary>When the bonus of the level began, in unscaled seconds.</summary>
    public static float EoRStartedTime { get; set; }

    public override bool AllowMovesWhileCascading => true;

    /// <summary>A level that is tried out alone has no backend behind it.</summary>
    public BaseMatch3API Match3Api => field ??= Match3TestLevel.IsInTestLevel ? OfflineMatch3API.ForTestLevel() : new QVMatch3API();

    [NotAuthored]
    public bool FirstMoveMade { get; private set; }

    [NotAuthored]
    public int PreviousWinStreak { get; private set; }

    [NotAuthored]
    public int PreviousTotalStreak { get; private set; }

    /// <summary>The first move has cost a life, which a win gives back.</summary>
    [NotAuthored]
    public bool LifeConsumedForCurrentLevel { get; private set; }

    [NotAuthored]
    public int ContinuesUsed { get; set; }

    static Match3BoosterService? Boosters => Service.TryGet<Match3BoosterService>();

    public override async Task InitEssentials()
    {
        await base.InitEssentials();
        Match3Api.Initialize();
        await Match3Api.LoadMatch3Data();
        EventManager.Listen<Match3GameShouldEndEvent>(() => FSM_Match3.FSM.ChangeState("EndOfRound"));
        // Nobody can touch a board that is still on its way.
        EventManager.Listen<Match3BoardCreated>(() => BoardUI!.ToggleInputEnabled(false));
        EventManager.Listen<Match3BoardSlideInComplete>(() => BoardUI?.ToggleInputEnabled(true));
    }

    public override void CreateLevelBoard(bool recordLevel = false)
    {
        base.CreateLevelBoard(recordLevel);
        var board = BoardUI!;
        board.OnTileTapPerformed.Add(UseArmedBooster);
        board.OnTileForceTap.Add(() => IsBoosterForTapsArmed);
        board.OnAllowInputPredicate.Add(() => Boosters is not { BoosterIsActive: true });
        board.FirstMoveMade += OnFirstMove;
        board.MoveMade += () => TurnsTaken++;
    }

    public override void PlayLevel(bool recordLevel = false)
    {
        if (LevelActive) return;
        base.PlayLevel(recordLevel);
        (FirstMoveMade, LifeConsumedForCurrentLevel, ContinuesUsed) = (false, false, 0);
    }

    public Match3ContinueSettings GetCurrentContinueSettings() => BaseMatch3Settings.Instance.GetContinueSettings(ContinuesUsed);

    public bool IsBoosterUnlocked(string boosterType)
    {
        var player = Match3Api.PlayerData;
        return player.BoostersUnlocked.ElementAtOrDefault(BoosterTypes.GetBoosterUnlockPositionInArray(boosterType))
            || BaseMatch3Settings.Instance.BoosterUnlockSettings.Any(unlock => unlock.BoosterId == boosterType && unlock.UnlockLevel < player.CurrentMatch3Level);
    }

    public int GetBoosterUnlockedLevel(string boosterType) => BaseMatch3Settings.Instance.BoosterUnlockSettings.First(unlock => unlock.BoosterId == boosterType).UnlockLevel;

    public override Task<Match3Level?> EndLevel()
    {
        SkipEOR();
        Service.Get<Match3EffectsService>().ClearAllEffects();
        Boosters?.ClearEnabledBooster();
        Service.Get<Match3EffectsService>().CleanupEffects();
        return base.EndLevel();
    }

    /// <summary>From here on the level counts as lost until it is won, so that leaving the game saves neither life nor streak.</summary>
    void OnFirstMove()
    {
        var player = Match3Api.PlayerData;
        (FirstMoveMade, PreviousTotalStreak) = (true, player.CurrentTotalStreak);
        PreviousWinStreak = Match3Api.ResetWinStreak();
        Match3Api.IncrementLevelAttempts();
        Match3PreferencesGetSet.AddOneToCurrentLoseStreak();
        LifeConsumedForCurrentLevel = player.Lives is { HasInfiniteLives: false, LifeCount: > 0 };
        if (LifeConsumedForCurrentLevel) player.Lives.ConsumeLife();
        Match3Api.SaveMatch3Data().Forget("Saving the first move");
    }

    /// <summary>The glove acts on swaps instead.</summary>
    static bool IsBoosterForTapsArmed => Boosters?.EnabledBooster is { Length: > 0 } armed && armed != "Glove";

    /// <summary>The board hears nothing of a tap that uses a booster.</summary>
    Task<bool> UseArmedBooster(BoardPosition position, CancellationToken token)
    {
        if (Boosters is not { BoosterIsActive: false } boosters || !IsBoosterForTapsArmed || BoardController is not { } board) return Task.FromResult(false);
        boosters.GetBoosterArchetype(boosters.EnabledBooster!).ApplyBooster(position, board, token).Forget($"Using {boosters.EnabledBooster}");
        return Task.FromResult(true);
    }
}
