using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside;

public class EndlessBoardTests : BackendTest
{
    const string Score = "EndlessScore";

    static void PassDays(double days)
    {
        OutsideWorld.UtcNow += TimeSpan.FromDays(days);
        LogIn();
    }

    [Fact]
    public void Rivals_gain_through_the_week_and_stand_still_after_it()
    {
        var monday = Ok(Client.GetLeaderboard(Score, 100));
        Assert.Equal(new DateTime(2026, 1, 12), monday.NextReset);
        var last = monday;
        for (int day = 1; day <= 7; day++)
        {
            PassDays(1);
            var board = Ok(Client.GetLeaderboard(Score, 100, monday.Version));
            Assert.All(board.Leaderboard, rival => Assert.True(rival.StatValue >= last.Leaderboard.Single(old => old.PlayFabId == rival.PlayFabId).StatValue));
            Assert.True(board.Leaderboard.Sum(rival => rival.StatValue) > last.Leaderboard.Sum(rival => rival.StatValue));
            last = board;
        }
        PassDays(20);
        Assert.Equal(last.Leaderboard.Select(Line), Ok(Client.GetLeaderboard(Score, 100, monday.Version)).Leaderboard.Select(Line));
        PassDays(100);
        Assert.Equal(PlayFabErrorCode.LeaderboardVersionNotAvailable, ErrorOf(Client.GetLeaderboardAroundPlayer(Score, 1, monday.Version)));

        static (int, string?, int) Line(PlayerLeaderboardEntry entry) => (entry.Position, entry.DisplayName, entry.StatValue);
    }

    [Fact]
    public void Who_shares_a_place_with_a_rival_is_paid_for_it()
    {
        int week = (int)Updates("StartEndlessMode")["CoreData"]!["eStat"]!;
        PassDays(7);
        int best = Ok(Client.GetLeaderboard(Score, 1, week)).Leaderboard[0].StatValue;
        Edit(player => player.SetStatistic(Score, best, week));
        Assert.Equal(Client.Context!.PlayFabId, Ok(Client.GetLeaderboard(Score, 1, week)).Leaderboard[0].PlayFabId);
        Assert.Equal("EM_Bundle_0", (string?)Run("ClaimEndlessMode")["grantedPack"]);
    }

    [Theory]
    [InlineData(500, "EM_Bundle_0")]
    [InlineData(0, null)]
    public void A_week_is_joined_played_and_paid_by_the_place_that_the_board_shows(int stars, string? pack)
    {
        int week = (int)Updates("StartEndlessMode")["CoreData"]!["eStat"]!;
        var told = Updates("CompleteLevel", $"{{'isEndlessLevel':true,'expectedLevel':1,'gainedStars':{stars}}}");
        AssertHolds("{'eRound':2,'Match3Level':1}", told["CoreData"]);
        Assert.Null(told["InventoryChanges"]);
        Assert.NotNull(Ok(Send("ClaimEndlessMode")).Error);
        Assert.NotNull(Ok(Send("ClaimEndlessMode", "{'debugForceClaim':true}")).Error); // this player is no developer

        PassDays(7);
        AssertHolds("{'EndlessClaimableUpdate':true,'StatisticUpdates':null}", Updates("CompleteLevel", "{'isEndlessLevel':true,'expectedLevel':2,'gainedStars':3}"));
        var own = Assert.Single(Ok(Client.GetLeaderboardAroundPlayer(Score, 1, week)).Leaderboard);
        Assert.Equal((Client.Context!.PlayFabId, stars, pack != null), (own.PlayFabId, own.StatValue, own.Position == 0));

        var claim = Run("ClaimEndlessMode");
        Assert.Equal((pack, false), ((string?)claim["grantedPack"], (bool)claim["allowClientClaim"]!));
        AssertHolds("{'eStat':-1,'eRound':-1}", claim["CommonResponseData"]!["CoreData"]);
        // The new week begins at 0, which is told as a difference.
        Assert.Equal(-stars, (int?)Updates("StartEndlessMode")["StatisticUpdates"]?[Score] ?? 0);
        Assert.Equal(stars, Ok(Client.GetLeaderboardAroundPlayer(Score, 1, week)).Leaderboard[0].StatValue);
    }
}
