using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Outside;
using static Lumavale.Events.IRaceEvent;

namespace Lumavale.Events;

public class RaceTests : ContestGameTest<RaceEventScriptable>
{
    const string Wednesday = "2026-01-07";

    static readonly PanelID Main = UIPanelIds.RaceEventMain, Promo = UIPanelIds.RaceEventPromo, Box = UIPanelIds.RaceEventGiftbox;

    static Picture RedPiece => Match3.ViewLibrary.GetColourTileIcon(TileColour.Red);

    [Fact]
    public void A_race_is_announced_joined_won_in_a_level_paid_ended_by_the_clock_and_started_again()
    {
        Join();
        Assert.Same(Assets.Load<Picture>("events/race/generic/tile"), RedPiece);
        Event.Data.RacePoints = Event.CurrentGoal - 1;
        Press(Main, "Play");
        Press(Match3PanelIDs.PlayPanel, "Start");
        Press(UIPanelIds.RaceEventFTUE, "Tap");
        int pieces = CollectAndWin();
        Assert.True(Event.Data.RacePoints >= Event.CurrentGoal - 1 + pieces);
        ClaimReward();

        Press(Main, "Claim");
        OpenGift(Box);
        StepUntilOpen(Promo);
        Assert.Equal((1, Event.segments[0].goals[1], EventStates.CanStart), (Event.Data.CurrentEventWinCount, Event.CurrentGoal, Event.EventState));
        Assert.Equal(1, Stored(player => player.Inventory.Count("powerup_discoball")));
        Assert.Equal(StoredCoins, Screens.Hub.PNL_Currency.GetCurrencyAmountShown("CN"));
        Press(Promo, "Start");

        StepUntilOpen(Main);
        OutsideWorld.UtcNow += TimeSpan.FromDays(2);
        StepUntilThere(Main, "Complete");
        PressBackKey();
        Press(Promo, "Okay");
        StepUntilIdle();
        Assert.Equal((EventStates.Disabled, Assets.Load<Picture>("pieces/piece-red")), (Event.EventState, RedPiece));

        RestartAfter(TimeSpan.FromDays(5));
        Press(Promo, "Start");
        Assert.Equal((2, 0, Event.segments[0].goals[0]), (Event.Data.StartedEvents, Event.Data.RacePoints, Event.CurrentGoal));
    }

    [Theory]
    [InlineData(Fault.LostAfter)]
    [InlineData(Fault.Late)]
    [InlineData(Fault.Doubled)]
    [InlineData(Fault.Refused)]
    [InlineData(Fault.Hangs)]
    [InlineData(Fault.TicketExpired)]
    public void A_place_is_paid_once_whatever_becomes_of_its_claim_and_also_after_a_month(Fault fault)
    {
        Join();
        Event.Data.RacePoints = Event.CurrentGoal;
        Event.SaveEventData();
        RestartAfter(TimeSpan.FromDays(30));
        OutsideWorld.Fail(fault, on: CommonFunctionModel.FunctionName);
        StepUntilThere(Main, "Claim");
        PressBackKey();
        if (fault == Fault.Refused)
        {
            StepUntilOpen(UIPanelIds.Error).UI_ClosePopup_Confirm();
            StepUntilIdle();
            Assert.Equal((true, 0), (Event.HasWonEvent, Event.Data.CurrentEventWinCount));
            Touch(UIPanelIds.HubWorld, "Race");
        }
        if (fault == Fault.Hangs) RestartAfter(TimeSpan.Zero);
        if (fault is Fault.Refused or Fault.Hangs) Press(Main, "Claim");
        OpenGift(Box);
        StepUntilOpen(Promo);
        Assert.False(Event.HasWonEvent);
        RestartAfter(TimeSpan.Zero);
        StepUntilIdle();
        Assert.Equal((Coins + 1000, EventStates.Disabled), (StoredCoins, Event.EventState));
        TakeErrors();
    }

    [Fact]
    public void A_lost_race_leads_to_the_next_and_a_clock_that_goes_back_moves_nobody()
    {
        Join();
        OutsideWorld.UtcNow -= TimeSpan.FromHours(9);
        Assert.All(Event.AIBehaviour.GetLeaderboard(), racer => Assert.Equal(0, racer.Score));
        Press(Main, "Close");
        StepUntilIdle();
        OutsideWorld.UtcNow += TimeSpan.FromHours(9);
        int goal = Event.CurrentGoal;
        Event.Data.SavedScores.scores = [goal, goal, 0, goal];
        Touch(UIPanelIds.HubWorld, "Race");
        Press(Main, "Next");
        Press(Promo, "Start");
        Assert.Equal((EventStates.Active, goal), (Event.EventState, Event.CurrentGoal));
    }

    [Fact]
    public void A_level_that_outlasts_the_race_leads_to_its_end()
    {
        Join();
        Press(Main, "Play");
        Press(Match3PanelIDs.PlayPanel, "Start");
        Press(UIPanelIds.RaceEventFTUE, "Tap");
        OutsideWorld.UtcNow += TimeSpan.FromDays(2);
        Win();
        ClaimReward();
        Press(Main, "Complete");
        Press(Promo, "Okay");
        StepUntilIdle();
        Assert.Equal((EventStates.Disabled, Assets.Load<Picture>("pieces/piece-red")), (Event.EventState, RedPiece));
    }

    [Fact]
    public void Another_player_has_neither_the_place_nor_the_pieces_and_the_first_finds_both_again()
    {
        Join();
        Press(Main, "Close");
        StepUntilIdle();
        ChangePlayer("Wren"); // the same player, who now has an account
        Press(Main, "Close");
        StepUntilIdle();
        Event.Data.RacePoints = 300;
        StepUntil(Event.SaveEventDataAsync());
        Event.QueueEventSave(); // still waits when the player changes
        ChangePlayer("Tobias");
        StepUntilIdle();
        Assert.Equal((EventStates.Disabled, 0, Assets.Load<Picture>("pieces/piece-red")), (Event.EventState, Event.Data.RacePoints, RedPiece));
        Assert.False(Panels.GetPanel(UIPanelIds.HubWorld).Object.GetBelow<UI_RaceEventButton>(includeInactive: true)!.Object.IsActive);

        ChangePlayer("Wren");
        Press(Main, "Close");
        StepUntilIdle();
        Assert.Equal((EventStates.Active, 300, Assets.Load<Picture>("events/race/generic/tile")), (Event.EventState, Event.Data.RacePoints, RedPiece));
    }

    [Fact]
    public void At_Christmas_the_sleighs_come_from_the_server_and_without_it_the_hub_goes_on()
    {
        OutsideWorld.Fail(Fault.Refused, "Content.Pack", times: 4);
        StartOn("2026-12-23");
        StepUntilIdle();
        Assert.False(Event.HasDownloadedTheme);
        RestartAfter(TimeSpan.Zero);
        Press(Promo, "Start");
        Assert.Same(Assets.Load<Picture>("events/race/christmas/tile"), RedPiece);
        TakeErrors();
    }

    /// <summary>The player wins five levels in the morning and five in the evening, with as many red pieces as an ordinary player clears from level 35 on.</summary>
    [Fact]
    public void Ten_wins_a_day_place_in_most_races_but_do_not_always_win()
    {
        StartOn(Wednesday);
        Event.TryStartEvent();
        int[] pieces = [21, 26, 31, 35, 40, 45, 52, 60, 69, 90];
        var start = OutsideWorld.UtcNow;
        var chance = new Random(1);
        int[] places = new int[5];
        for (int race = 0; race < 200; race++)
        {
            OutsideWorld.UtcNow = start.AddSeconds(race);
            Event.Data.StartedEvents = race + 1;
            Event.Data.CurrentEventWinCount = race % 2;
            Event.ResetEvent(start: true);
            for (int win = 1; Event.Data.RacePoints < Event.CurrentGoal; win++)
            {
                OutsideWorld.UtcNow += TimeSpan.FromMinutes(win % 5 == 1 && win > 1 ? 11.5 * 60 : 6);
                var difficulty = chance.Next(10) switch { 0 => Match3LevelDifficulty.superHard, 1 => Match3LevelDifficulty.hard, _ => Match3LevelDifficulty.normal };
                Event.Data.RacePoints += pieces[chance.Next(pieces.Length)] * Match3.Match3Settings.GetDifficultySettings(difficulty).GainedStars;
                Event.AIBehaviour.AddActiveProgress(
                    ref Event.Data.SavedScores, difficulty, Event.AIBehaviour.GetSegment(), Event.CurrentGoal, OutsideWorld.UtcNow.Ticks, race + 1);
            }
            places[Event.AIBehaviour.GetPlayerRanking()]++;
        }
        Assert.True(places[..3].Sum() is > 140 and < 200 && places[0] < 130, string.Join(' ', places));
    }

    static void Join(string day = Wednesday)
    {
        StartOn(day);
        Press(Promo, "Start");
        StepUntilOpen(Main);
    }

    static int CollectAndWin()
    {
        StepUntilPlayable();
        foreach (var target in Board.Goals.SelectMany(goal => goal.GetTargets())) target.AddToTargetCount(500, removeFromHiddenCount: false);
        Board.SetRemainingTurns(200);
        while (Event.TemporaryPoints == 0) Move();
        int pieces = Event.TemporaryPoints;
        Board.SetRemainingTurns(3);
        Win();
        return pieces;
    }
}
