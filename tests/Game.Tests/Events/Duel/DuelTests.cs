using Lumavale.LevelFlow;
using Lumavale.Outside;
using static Lumavale.Events.IVersusEvent;

namespace Lumavale.Events;

public class DuelTests : ContestGameTest<VersusEventScriptable>
{
    const string Tuesday = "2026-01-06";

    static readonly PanelID Main = UIPanelIds.VersusEventMain, Box = UIPanelIds.VersusEventGiftbox;

    static UI_VersusEventButton Button => Panels.GetPanel(UIPanelIds.HubWorld).Object.GetBelow<UI_VersusEventButton>(includeInactive: true)!;

    [Fact]
    public void A_duel_is_announced_won_in_a_level_that_outlasts_it_paid_lost_ended_by_the_clock_and_started_again()
    {
        Join();
        Assert.True(Match3.Match3Api.PlayerData.Lives.HasInfiniteLives);
        Event.Data.VersusPoints = 100;
        Event.CacheScores(useLastScore: false);
        Press(Main, "Play");
        Press(Match3PanelIDs.PlayPanel, "Start");
        StepUntilPlayable();
        OutsideWorld.UtcNow += TimeSpan.FromMinutes(35);
        Win();
        Press(UIPanelIds.VersusEventEOR, "Tap");
        Step(110);
        Assert.Equal("103", Panels.GetPanel(UIPanelIds.VersusEventEOR).Object.FindDeep("PlayerPoints")!.Get<TextLabel>()!.Text);
        ClaimReward();

        StepUntilOpen(Main);
        int coins = StoredCoins;
        Press(Main, "Claim");
        OpenGift(Box);
        StepUntilOpen(Main);
        Assert.Equal((coins + 400, EventStates.Cooldown), (StoredCoins, Event.EventState));

        OutsideWorld.UtcNow += TimeSpan.FromMinutes(30); // the pause is counted from the duel's end
        Press(Main, "Start");
        StepUntil(() => Panels.GetPanel(Main).Object.FindDeep("Play")!.IsActive);
        OutsideWorld.UtcNow += TimeSpan.FromDays(1);
        Press(Main, "Okay");
        Assert.Equal(EventStates.ShouldEnd, Event.EventState);
        Press(Main, "Okay");
        StepUntilIdle();
        Assert.Equal(EventStates.Disabled, Event.EventState);

        RestartAfter(TimeSpan.FromDays(4));
        Press(Main, "Start");
        Assert.Equal((2, 1, EventStates.Active), (Event.Data.StartedEvents, Event.Data.StartedCompetitions, Event.EventState));
    }

    [Theory]
    [InlineData(Fault.LostAfter)]
    [InlineData(Fault.Late)]
    [InlineData(Fault.Doubled)]
    [InlineData(Fault.Refused)]
    [InlineData(Fault.Hangs)]
    [InlineData(Fault.TicketExpired)]
    public void A_tie_is_paid_once_whatever_becomes_of_its_claim_and_also_after_a_month(Fault fault)
    {
        Join();
        Event.Data.VersusPoints = Event.aiBehaviour.CalculateBotScore(30);
        Event.SaveEventData();
        RestartAfter(TimeSpan.FromDays(30));
        Assert.Equal(Event.Data.VersusPoints, Event.AIScore);
        OutsideWorld.Fail(fault, "CommonFunctionModel");
        Press(Main, "Claim");
        if (fault is Fault.Refused or Fault.Hangs)
        {
            if (fault == Fault.Refused) StepUntilOpen(UIPanelIds.Error).UI_ClosePopup_Confirm();
            else Step(240);
            Assert.False(IsOpen(Box));
            if (fault == Fault.Hangs) RestartAfter(TimeSpan.Zero);
            Press(Main, "Claim");
        }
        OpenGift(Box);
        StepUntilOpen(Main);
        Assert.NotEqual(EventStates.Claim, Event.EventState);
        RestartAfter(TimeSpan.Zero);
        StepUntilIdle();
        Assert.Equal((Coins + 400, EventStates.Disabled), (StoredCoins, Event.EventState));
        TakeErrors();
    }

    [Theory]
    [InlineData(Fault.LostAfter), InlineData(Fault.Late), InlineData(Fault.Doubled)]
    public void The_lives_of_its_start_are_given_once(Fault fault)
    {
        StartOn(Tuesday);
        OutsideWorld.Fail(fault, "CommonFunctionModel");
        Press(Main, "Start");
        StepUntil(() => Match3.Match3Api.PlayerData.Lives.HasInfiniteLives && !Event.IsClaiming);
        TakeErrors();
        RestartAfter(TimeSpan.Zero);
        Assert.Equal(EventStates.Active, Event.EventState);
        Assert.InRange(Match3.Match3Api.PlayerData.Lives.InfiniteLivesTimeRemaining.TotalMinutes, 28, 30);
    }

    [Fact]
    public void A_duel_waits_for_its_player_with_the_same_opponent_also_when_the_clock_goes_back()
    {
        Join();
        Press(Main, "Close");
        StepUntilIdle();
        ChangePlayer("Wren");
        StepUntilIdle();
        Event.Data.VersusPoints = 100;
        StepUntil(Event.SaveEventDataAsync());
        int opponent = Event.aiBehaviour.CalculateBotScore(30);
        int seed = Event.FakePlayerSeed;
        ChangePlayer("Tobias");
        StepUntilIdle();
        Assert.Equal((EventStates.Disabled, 0, false), (Event.EventState, Event.Data.VersusPoints, Button.Object.IsActive));

        ChangePlayer("Wren");
        StepUntilIdle();
        OutsideWorld.UtcNow -= TimeSpan.FromDays(1);
        Touch(Button.Object);
        StepUntilOpen(Main);
        Assert.Equal((EventStates.Active, 0), (Event.EventState, Event.AIScore));
        OutsideWorld.UtcNow += TimeSpan.FromHours(25);
        Assert.Equal((EventStates.Claim, opponent, seed), (Event.EventState, Event.AIScore, Event.FakePlayerSeed));
    }

    /// <summary>An attempt takes three minutes, and an ordinary player wins three of four from level 35 on.</summary>
    [Fact]
    public void Ten_wins_a_day_win_every_second_duel_against_an_opponent_whose_overtaking_is_foretold()
    {
        StartOn(Tuesday);
        var opponent = Event.aiBehaviour;
        var chance = new Random(1);
        int won = 0;
        for (uint duel = 1; duel <= 400; duel++)
        {
            opponent.SetUp(averageLevelsPerDay: 10, duel * 2343727, durationMinutes: 30);
            int points = 0;
            int losses = 0;
            for (int minute = 3; minute <= 30; minute += 3)
            {
                if (chance.Next(4) == 3) losses++;
                else
                {
                    int multiplier = chance.Next(10) switch { 0 => 3, 1 => 2, _ => 1 };
                    points += Math.Max(1, 3 - losses) * multiplier;
                    losses = 0;
                }
            }
            bool overtakes = opponent.CalculateBotScoreTimeOffset(points, out float when);
            Assert.Equal(overtakes, opponent.CalculateBotScore(99) > points);
            if (overtakes) Assert.True(opponent.CalculateBotScore(when) > points && opponent.CalculateBotScore(when - 1) <= points);
            else won++;
        }
        Assert.InRange(won, 170, 240);
    }

    [Theory]
    [InlineData(0, 0, .9f, false, 0, 0)]
    [InlineData(8, 8, 1, true, 5, 4)]
    [InlineData(3, 9, .6f, false, 1, 3)]
    [InlineData(3, 0, .01f, false, 1, 0)]
    [InlineData(1, 9, .6f, false, 1, 3)]
    public void The_leaders_tower_grows_with_the_time(int player, int opponent, float time, bool isLastMinute, int left, int right) =>
        Assert.Equal((left, right), PNL_1v1_Main.CountLayers(player, opponent, time, isLastMinute, most: 5));

    static void Join()
    {
        StartOn(Tuesday);
        Press(Main, "Start");
        StepUntil(() => Panels.GetPanel(Main).Object.FindDeep("Play")!.IsActive);
    }
}
