using Lumavale.Match3;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.LevelFlow;

// More moves for a round that is lost. Coins are taken with the next move, so that who continues and leaves pays nothing.
// A round that goes on already takes no second continue.
public sealed partial class GameSpecificMatch3Service
{
    bool chargeForContinueOnNextMove;

    /// <summary>The last charge, whose answer may be on its way. It never fails.</summary>
    Task continuePayment = Task.CompletedTask;

    /// <summary>The purse may show the last charge before its answer is complete.</summary>
    uint coinsBeforeCharge;

    public event Action? OnContinue;

    /// <summary>The continues of this attempt that have been paid in coins.</summary>
    [NotAuthored]
    public int CurrentLevelContinuesUsed { get; private set; }

    /// <summary>What an accepted continue takes with the next move, until the purse shows that. These coins are the player's no more.</summary>
    public int PromisedCoins => chargeForContinueOnNextMove || !continuePayment.IsCompleted && Match3Api.PlayerData.SCCount >= coinsBeforeCharge
        ? GetCurrentContinueSettings().ContinueCost : 0;

    bool CanContinue => BoardController != null && BoardUI != null && FSM_Match3.FSM.IsInState(Match3States.OutOfMoves);

    public Match3ContinueSettings GetCurrentContinueSettings() => Match3Settings.GetContinueSettings(CurrentLevelContinuesUsed);

    /// <summary>What the attempts since the last win add to a continue for coins.</summary>
    public Match3LoseStreakSettings GetCurrentLoseStreakSettings()
    {
        var (rows, streak) = (Match3Settings.LoseStreakSettings, Match3PreferencesGetSet.GetLoseStreak());
        if (Array.Find(rows, row => row.LoseNumber == streak) is { } found) return found;
        if (streak > rows[^1].LoseNumber) return rows[^1];
        if (streak >= rows[0].LoseNumber) EngineLog.Error($"Lose streak settings not defined for loss amount {streak}");
        return rows[0];
    }

    /// <summary>Fails, and changes nothing, when the player can't afford it.</summary>
    public async Task ContinueLevel(bool free, bool applyBoosters)
    {
        if (!CanContinue) return;
        var offer = GetCurrentContinueSettings();
        if (!free && Match3Api.PlayerData.SCCount < offer.ContinueCost) throw new InvalidOperationException("User does not have enough currency to continue");
        await Resume(offer.ExtraMoves + GetCurrentLoseStreakSettings().ExtraMoves, isCharged: !free, () =>
        {
            if (applyBoosters) Boosters?.ApplyContinueBoosters(offer.ContinueBoosters);
        });
    }

    /// <summary>The player has watched an advert.</summary>
    public Task ContinueLevel_Ad(int totalMovesToAdd) => ContinuePaidOtherwise(totalMovesToAdd, "match3LevelContinueAd");

    /// <summary>The player has bought an offer.</summary>
    public Task ContinueLevel_Iap(int totalMovesToAdd) => ContinuePaidOtherwise(totalMovesToAdd, "match3LevelContinueIAP");

    Task ContinuePaidOtherwise(int moves, string transaction) => !CanContinue ? Task.CompletedTask : Resume(moves, isCharged: false, () =>
        Service.TryGet<IQVAnalyticsService>()?.RecordTransaction("match3LevelContinue", transaction, isSink: false, TransactionKind.PURCHASE, new(), new()));

    /// <summary>Once the moves are given the level goes on, whatever fails.</summary>
    async Task Resume(int moves, bool isCharged, Action beforePlay)
    {
        chargeForContinueOnNextMove = isCharged;
        // Alarm clocks may have taken more moves than there were left. That is no debt to pay off with these.
        BoardController!.SetRemainingTurns(Math.Max(0, BoardController.TurnsRemaining) + moves);
        LevelCompleted = false;
        BoardUI!.ToggleGameRestarted();
        Guarded(() => OnContinue?.Invoke());
        Guarded(beforePlay);
        await FSM_Match3.FSM.ChangeStateAsync(Match3States.PlayLevel);
        Announce(new LevelStartedEvent(IsNewLevel: false));
    }

    /// <summary>When the charge fails the moves stay.</summary>
    async Task ChargeContinue()
    {
        (chargeForContinueOnNextMove, coinsBeforeCharge) = (false, Match3Api.PlayerData.SCCount);
        var board = BoardController;
        try { await Match3Api.ContinueLevel(CurrentLevelContinuesUsed); }
        catch (Exception error)
        {
            EngineLog.Exception(error, "Charging a continue");
            return;
        }
        if (BoardController == board) CurrentLevelContinuesUsed++;
    }
}
