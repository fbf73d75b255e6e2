using Lumavale.Match3;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.LevelFlow;

// More moves for a round that is lost. The coins are taken with the next move, so a player who continues and then leaves pays nothing. Once the round goes
// on, a second press changes nothing.
public sealed partial class GameSpecificMatch3Service
{
    bool chargeForContinueOnNextMove;

    /// <summary>The last charge, which may not be answered yet. The task never fails.</summary>
    Task continuePayment = Task.CompletedTask;

    /// <summary>The player's coins when the last charge was sent. When the purse holds fewer, it shows the charge already.</summary>
    uint coinsBeforeCharge;

    public event Action? OnContinue;

    /// <summary>Number of continues in this attempt that were paid in coins.</summary>
    [NotAuthored]
    public int CurrentLevelContinuesUsed { get; private set; }

    /// <summary>Coins that the purse still holds, though an accepted continue will take them. The player can't spend them any more.</summary>
    public int PromisedCoins
    {
        get
        {
            bool isChargeUnseen = !continuePayment.IsCompleted && Match3Api.PlayerData.SCCount >= coinsBeforeCharge;
            return chargeForContinueOnNextMove || isChargeUnseen ? GetCurrentContinueSettings().ContinueCost : 0;
        }
    }

    bool CanContinue => BoardController != null && BoardUI != null && FSM_Match3.FSM.IsInState(Match3States.OutOfMoves);

    public Match3ContinueSettings GetCurrentContinueSettings() => Match3Settings.GetContinueSettings(CurrentLevelContinuesUsed);

    /// <summary>What the number of attempts since the last win adds to a continue for coins.</summary>
    public Match3LoseStreakSettings GetCurrentLoseStreakSettings()
    {
        var rows = Match3Settings.LoseStreakSettings;
        int attempts = Match3PreferencesGetSet.GetLoseStreak();
        if (Array.Find(rows, row => row.LoseNumber == attempts) is { } found) return found;
        if (attempts > rows[^1].LoseNumber) return rows[^1];
        if (attempts >= rows[0].LoseNumber) EngineLog.Error($"Lose streak settings not defined for loss amount {attempts}");
        return rows[0];
    }

    /// <summary>Continues a lost round. Throws, and changes nothing, when the player can't afford it.</summary>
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

    /// <summary>Continues a lost round after the player has watched an advert.</summary>
    public Task ContinueLevel_Ad(int totalMovesToAdd) => ContinuePaidOtherwise(totalMovesToAdd, "match3LevelContinueAd");

    /// <summary>Continues a lost round after the player has bought an offer.</summary>
    public Task ContinueLevel_Iap(int totalMovesToAdd) => ContinuePaidOtherwise(totalMovesToAdd, "match3LevelContinueIAP");

    Task ContinuePaidOtherwise(int moves, string transaction) => !CanContinue ? Task.CompletedTask : Resume(moves, isCharged: false, () =>
        Service.TryGet<IQVAnalyticsService>()?.RecordTransaction("match3LevelContinue", transaction, isSink: false, TransactionKind.PURCHASE, new(), new()));

    /// <summary>After this, a continue that no move has followed costs nothing.</summary>
    public void ForgetContinue() => chargeForContinueOnNextMove = false;

    /// <summary>Gives the moves and lets the level go on, even if a listener fails.</summary>
    async Task Resume(int moves, bool isCharged, Action beforePlay)
    {
        chargeForContinueOnNextMove = isCharged;
        // Alarm clocks may have taken more moves than there were. The new moves don't have to make up for that.
        BoardController!.SetRemainingTurns(Math.Max(0, BoardController.TurnsRemaining) + moves);
        LevelCompleted = false;
        BoardUI!.ToggleGameRestarted();
        Guarded(() => OnContinue?.Invoke());
        Guarded(beforePlay);
        await FSM_Match3.FSM.ChangeStateAsync(Match3States.PlayLevel);
        Announce(new LevelStartedEvent(IsNewLevel: false));
    }

    /// <summary>Charges the last continue. If that fails, the player keeps the moves.</summary>
    async Task ChargeContinue()
    {
        chargeForContinueOnNextMove = false;
        coinsBeforeCharge = Match3Api.PlayerData.SCCount;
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
