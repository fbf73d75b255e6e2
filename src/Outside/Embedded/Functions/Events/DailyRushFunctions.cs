namespace Lumavale.Outside.Embedded;

/// <summary>The day's goals. The game simulates their two leaderboards; only the player's points are kept here, in the event's record.</summary>
static class DailyRushFunctions
{
    const int NoBoard = -1;

    /// <summary>What the names of a board's fields contain: only those of the monthly one are marked.</summary>
    const string Weekly = "", Monthly = "Monthly";

    [Function]
    static void DailyRushClaim(FunctionCall call)
    {
        var record = RecordOf(call);
        call.GiveRewards("Rewards");
        record.Set("ClaimedTiers", call.Arguments.Amount("UnlockedTier"));
        foreach (string board in (string[])[Weekly, Monthly])
        {
            if (record.Number(ActiveVersion(board), NoBoard) == NoBoard)
            {
                record.Set(ActiveVersion(board), call.Arguments.Number($"Active{board}LeaderboardVersion", NoBoard));
                record.Set($"{board}LeaderboardAverageLevels", call.Player.LevelsPerDay);
            }
            record.Set(Points(board), checked(record.Number(Points(board)) + call.Arguments.Amount("GainedPoints")));
        }
        record.Store();
    }

    [Function]
    static void DailyRushLeaderboardClaim(FunctionCall call)
    {
        var record = RecordOf(call);
        string board = call.Arguments.Flag("MonthlyLeaderboard") ? Monthly : Weekly;
        call.GiveRewards("Rewards");
        int version = record.Number(ActiveVersion(board), NoBoard);
        if (version != NoBoard) record.Set($"Previous{board}LeaderboardVersion", version);
        record.Set(ActiveVersion(board), NoBoard);
        record.Set(Points(board), 0);
        record.Store();
    }

    static EventRecord RecordOf(FunctionCall call) => new(call, "DailyRushDataKey", "DailyRushEventData");

    static string ActiveVersion(string board) => $"Current{board}ActiveLeaderboardVersion";

    static string Points(string board) => $"Current{board}LeaderboardPoints";
}
