using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

// The backend adds to the leaderboard points of the record that a claim brings, so each claim waits for the answer to the one before.
public sealed partial class DailyRushEventScriptable
{
    readonly Dictionary<bool, Task> leaderboardClaims = [];
    /// <summary>The ids of the leaderboards' prizes that this run of the game has asked for.</summary>
    readonly HashSet<string> claimedPrizes = [];
    /// <summary>Waits for the hub.</summary>
    (string Id, Task Claim) parcel = ("", Task.CompletedTask);

    /// <summary>Asks again for what was refused, or cut off by the end of the game. The daily rush's turn in the hub waits for the answers.</summary>
    public Task ClaimRewards()
    {
        if (IsClaiming) return Task.CompletedTask;
        foreach (var claim in Record.UnpaidClaims.ToList())
        {
            var sending = Send(claim, isRepetition: true);
            (claim.Id == parcel.Id ? parcel.Claim = sending : LatePrizes.Present(claim.Rewards, sending)).Forget("Claiming a goal of the daily rush again");
        }
        foreach (var board in (BaseDailyRushLeaderboardData[])[leaderboardData, monthlyLeaderboardData])
            if (IsPrizeOverdue(board))
                LatePrizes.Present(board.GetCurrentLeaderboardRewards()?.reward, ClaimLeaderboardRewards(monthly: board == monthlyLeaderboardData)).Forget("Claiming a leaderboard's prize again");
        return Task.CompletedTask;
    }

    /// <summary>The claim of the goal that was reached last, for the one who presents what it has brought.</summary>
    public Task TakeParcel()
    {
        var claim = parcel.Claim;
        parcel = ("", Task.CompletedTask);
        return claim;
    }

    /// <summary>It was claimed, and the claim has not closed it.</summary>
    public bool IsPrizeOverdue(BaseDailyRushLeaderboardData board) => board.LeaderboardHasReset && claimedPrizes.Contains(PrizeId(board));

    /// <summary>Closes a leaderboard that has ended, with the reward of the player's place if it has one. While that runs, it is the same task.</summary>
    public Task ClaimLeaderboardRewards(bool monthly) =>
        leaderboardClaims.GetValueOrDefault(monthly) is { IsCompleted: false } running ? running : leaderboardClaims[monthly] = CloseLeaderboard(monthly);

    /// <summary>Takes in a claim's answer. The ladder may have gone on meanwhile, and stays where it is.</summary>
    public void UpdateDailyRushData(JsonNode json)
    {
        var changes = json.DeepClone();
        if (changes is JsonObject) changes[nameof(Record.ClaimedTiers)] = Record.ClaimedTiers;
        TakeInAnswer(changes, "daily rush");
    }

    void ClaimTiers(RewardData? rewards, int contestPoints)
    {
        var claim = new DailyRushUnpaidClaim(Guid.NewGuid().ToString("N"), rewards, contestPoints);
        Record.UnpaidClaims.Add(claim);
        EventManager.Fire(this, new IPNL_Currency.OnPreGainRewards(rewards));
        parcel = (claim.Id, Send(claim, isRepetition: false));
        parcel.Claim.Forget("Claiming a goal of the daily rush");
    }

    /// <summary>One that fails for good is saved with the ladder that has passed it.</summary>
    async Task Send(DailyRushUnpaidClaim claim, bool isRepetition)
    {
        try
        {
            await InTurn(async () =>
            {
                await RequestIds.Under(claim.Id, () => Call(DailyRushClaim.FunctionName, RequestFor(claim)), isRepetition);
                Record.UnpaidClaims.RemoveAll(other => other.Id == claim.Id);
            });
        }
        catch
        {
            SaveEventData();
            throw;
        }
    }

    DailyRushClaim.Request RequestFor(DailyRushUnpaidClaim claim)
    {
        var record = JsonHelper.ToNode(Record)!;
        record[nameof(Record.ClaimedTiers)] = 0;
        record[nameof(Record.UnpaidClaims)] = JsonHelper.ToNode(Record.UnpaidClaims.FindAll(other => other.Id != claim.Id));
        return new DailyRushClaim.Request
        {
            Rewards = claim.Rewards,
            GainedPoints = claim.ContestPoints,
            UnlockedTier = Record.ClaimedTiers,
            PlrData = JsonHelper.ToText(record),
            DailyRushDataKey = DataKey,
            IgnoreLeaderboard = true,
            ActiveLeaderboardVersion = leaderboardData.CurrentActiveLeaderboardID,
            ActiveMonthlyLeaderboardVersion = monthlyLeaderboardData.CurrentActiveLeaderboardID,
        };
    }

    BaseDailyRushLeaderboardData Leaderboard(bool monthly) => monthly ? monthlyLeaderboardData : leaderboardData;

    /// <summary>A leaderboard's prize is always asked for under this id, so it is paid once, even when a claim that seemed to fail was carried out.</summary>
    string PrizeId(BaseDailyRushLeaderboardData board) =>
        board.DebugEndLeaderboardFlag ? Guid.NewGuid().ToString("N") : $"{SignedIn}-rush-{board.RepeatDays}-{board.CurrentLeaderboardVersion}";

    async Task CloseLeaderboard(bool monthly)
    {
        var board = Leaderboard(monthly);
        if (board.GetCurrentLeaderboardRewards()?.reward is { } prize)
        {
            string id = PrizeId(board);
            bool isRepetition = !claimedPrizes.Add(id);
            if (!isRepetition) board.ClaimTransaction(prize.Rewards);
            EventManager.Fire(this, new IPNL_Currency.OnPreGainRewards(prize));
            await InTurn(() => RequestIds.Under(id, () => Call(DailyRushLeaderboardClaim.FunctionName, new DailyRushLeaderboardClaim.Request
            {
                Rewards = prize,
                PlrData = PlrData,
                DailyRushDataKey = DataKey,
                MonthlyLeaderboard = monthly,
            }), isRepetition));
            // The backend stores nothing for a claim that it knows already.
            QueueEventSave();
        }
        else
        {
            using (await ClaimLock.Lock("Closing a leaderboard")) board.Close();
            SaveEventData();
        }
        board.DebugEndLeaderboardFlag = false;
    }

    /// <summary>Nothing is sent when the player has changed meanwhile.</summary>
    Task InTurn(Func<Task> claim) => RunClaim(async () =>
    {
        if (EventSaver is not RealtimeEventSaverPlayFab) throw new InvalidOperationException("Cannot save in cloudscript since it is not using the playfab saving module.");
        string player = SignedIn;
        using var turn = await ClaimLock.Lock("Claiming for the daily rush");
        if (player == SignedIn) await claim();
    });

    static Task Call(string function, AzureRequestCommon request)
    {
        var user = ServerService.User;
        return CallBackend(function, () => user.RunGenericUpdateServerScript(function, request));
    }
}
