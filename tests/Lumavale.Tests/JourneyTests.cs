using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Playtests;

namespace Lumavale.Tests;

public class JourneyTests : GameTest
{
    [Fact]
    public void A_new_player_wins_twenty_levels_by_pointer_and_nothing_is_found()
    {
        ContentFolders.Open();
        Chance.Repeat(1);
        GameStart.Open();
        using var test = new Playtest(new Journey(levels: 20, seed: 1));
        for (; !test.IsOver; test.AfterFrame()) Step();
        TakeErrors(); // the playtest has judged them
        Assert.True(test.Findings.Count == 0, string.Join('\n', test.Findings));
        Assert.Equal(21, Backend.ServerService.User.CurrentMatch3Level);
    }
}
