/*
 * Plays weddings through taps and keys: tasks are bought from the list, narratives are tapped
 * away, and gift, wedding and next couple follow. StartWithTasksDone sets the scene for many of
 * the tests, and AssertCounters compares both the player's balances and the labels on the screen.
 * Tests with faults let calls to the server fail by name and then restart or try again, to see
 * that a task is paid once at the most.
 */
using Lumavale.LevelFlow;
using Lumavale.Meta;
using Lumavale.Outside;
using Lumavale.Screens.Hub;

namespace Lumavale.Weddings;

/// <summary>Weddings through the real screens, with a finger.</summary>
public class WeddingFlowTests : WeddingTest
{
    /// <summary>
    /// The 16 stars pay for exactly the twelve tasks of the first venue; each task also brings 100
    /// coins and the gift 500.
    /// </summary>
    const int Coins = 1000, Stars = 16;

    [Fact]
    public void Twelve_tasks_lead_to_the_gift_the_wedding_and_the_next_couple()
    {
        var told = new List<string>();
        EventManager.Listen<UIButtonClickedEvent>((_, click) => told.AddRange(click.ButtonId == "complete_narrative" ? [click.ScreenName.Split('_')[^1]] : []));
        StartWithTasksDone(0);
        OpenList();
        // At first only tasks that depend on no other are offered; task 1 then opens 5 and 7,
        // which join at the end of the list.
        Assert.Equal([1, 2, 3, 4, 8], Cards.Select(card => card.AssignedDecoration!.TaskId));
        Assert.Equal((true, false), (Stands("path", "before"), Stands("path", "near")));
        BuyFirst();
        Assert.Equal((false, true), (Stands("path", "before"), Stands("path", "near")));
        Assert.Equal([2, 3, 4, 8, 5, 7], Cards.Select(card => card.AssignedDecoration!.TaskId));
        AssertCounters(Coins + 100, Stars - 1);

        for (int task = 2; task <= 12; task++) BuyFirst();
        var stories = Assets.Keys<NarrativeTask>("venues/rose-garden/story").Select(key => key.Split('/')[^1]);
        // Each story but the meeting is told, and none twice; the order is left open, except that
        // the final one comes last.
        Assert.Equal(stories.Where(story => story != "meeting").Order(), told.Order());
        Assert.Equal("final", told[^1]);
        TapUntil(UIPanelIds.GiftBox, () => HubState == HubStates.WeddingComplete);
        Tap(StepUntilOpen(UIPanelIds.WeddingComplete).Object);
        StepUntilAtRest();
        Assert.True(Stands("veils", "couple"));
        AssertCounters(Coins + 1200 + 500, 0);

        // Kept from the old venue to see later that its pictures were released.
        var garden = Tasks.GetCurrentWeddingDecorationItems()[0].IconSprite;
        Perform(Gestures.Hit(Key.Enter)); // presses "new couple", not "play"
        TapUntil(UIPanelIds.Narrative, () => HubState != HubStates.Narrative);
        StepUntilAtRest();
        Assert.Equal((Cove, false, false), (Venues.CurrentEnvironmentId, Stands("jetty", "planks"), garden.Exists()));

        OpenList();
        Tap(Cards.Single().CostButton.Object);
        // No star is left, so the tap must lead to the notice and leave the task undone.
        Assert.Equal((HubStates.NotEnoughStars, 0), (HubState, Player.TasksCompleteCount));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_new_player_meets_Tilda_and_the_couple_and_plays(bool byKey)
    {
        Start();
        StepUntilOpen(UIPanelIds.StartScreen);
        StepUntil(() => !PressShield.IsUp);
        Press();
        Step(20);
        Press(); // a double click must not close the next panel
        Step(60);
        Tap(StepUntilOpen(UIPanelIds.MeetGuide).Object);
        TapUntil(UIPanelIds.Narrative, () => !FSM_HubWorld.InHub);
        StepUntil(() => FSM_Match3.FSM.IsInState(Match3States.PlayLevel));
        Assert.False(Tasks.GetCurrentWeddingEnvironment()!.Object.IsActive);

        void Press() => Perform(byKey ? Gestures.Hit(Key.Enter) : Gestures.Click(Camera.Main!.ToScreen(Panels.GetPanel(UIPanelIds.StartScreen).Object.FindDeep("Start")!.Position)));
    }

    /// <summary>
    /// Without a fault, the game ends once in the list right after the tap and once at the gift.
    /// LostAfter means that the server did the work and only its answer was lost; LostBefore means
    /// that the call didn't reach it.
    /// </summary>
    [Theory]
    [InlineData(null, HubStates.TaskList), InlineData(null, HubStates.TaskGiftPanel)]
    [InlineData(Fault.LostAfter, HubStates.PlaceTaskDecoration), InlineData(Fault.LostBefore, HubStates.PlaceTaskDecoration)]
    public void A_game_that_ends_at_the_last_task_pays_the_gift_once_and_goes_on_to_the_next_couple(Fault? fault, string state)
    {
        StartWithTasksDone(11);
        OpenList();
        // So often that repeated calls fail, too, until Mend.
        if (fault != null) OutsideWorld.Fail(fault.Value, "CompleteTask", times: 100);
        Tap(Cards[0].CostButton.Object);
        StepUntil(() => HubState == state);
        TakeErrors();
        OutsideWorld.Mend();
        Restart();
        StepUntilAtRest();
        if (fault == Fault.LostBefore)
        {
            // Nothing reached the server, so nothing may be paid, and the task has to be bought
            // again.
            AssertCounters(Coins, Stars);
            OpenList();
            Tap(Cards[0].CostButton.Object);
            Restart();
            StepUntilAtRest();
        }
        // The last task costs 2 stars and brings 100 coins; the gift adds its 500 once, though the
        // game was started again.
        AssertCounters(Coins + 100 + 500, Stars - 2);
        Assert.True(PNL_HubWorld.CalculateNewCoupleButtonEnabled && Stands("veils", "couple"));
    }

    /// <summary>
    /// In the last case the server saves the task, the answer is lost and the repeated call is
    /// refused: the player is told of a failure, but the task counts as done and paid.
    /// </summary>
    [Theory]
    [InlineData(Fault.Refused, false)]
    [InlineData(Fault.LostAfter, true)]
    [InlineData(Fault.Late, true)]
    [InlineData(Fault.LostAfter, true, Fault.Refused)]
    public void Whatever_becomes_of_the_save_the_task_is_paid_once_or_not_at_all(Fault fault, bool isSaved, Fault? ofRepetition = null)
    {
        StartWithTasksDone(2);
        OpenList();
        OutsideWorld.Fail(fault, "CompleteTask");
        if (ofRepetition != null) OutsideWorld.Fail(ofRepetition.Value, "CompleteTask");
        bool isToldOfFailure = BuyFirst();
        Assert.Equal(!isSaved || ofRepetition != null, isToldOfFailure);
        Assert.Equal((isSaved, !isSaved), (Stands("pond", "water"), Stands("pond", "before")));
        AssertCounters(Coins + (isSaved ? 100 : 0), Stars - (isSaved ? 1 : 0));
        TakeErrors();

        BuyFirst();
        PressBackKey();
        StepUntilAtRest();
        // Two tasks were done before. If the first purchase was saved, the second one buys the
        // next task and makes 4; if not, it repeats the same task and makes 3.
        Assert.Equal(isSaved ? 4 : 3, Stored(player => player.Core.CompletedTasks.Count));
    }

    [Theory]
    [InlineData(Fault.Refused, Garden)]
    [InlineData(Fault.Late, Cove)]
    public void The_hub_waits_for_the_next_wedding_when_its_dialogue_is_skipped_and_comes_back_when_it_fails(Fault fault, string venue)
    {
        StartWithTasksDone(12, level: 151);
        OutsideWorld.Fail(fault, "StartNextWedding");
        // Not awaited, because the test has to act while the meeting runs.
        var meeting = WeddingStory.ShowNewCouple();
        StepUntilOpen(fault == Fault.Refused ? UIPanelIds.Error : UIPanelIds.Narrative);
        if (fault == Fault.Refused) CloseError();
        else
        {
            AppReviewService.PlayerHasReviewedApp = false;
            AppReviewService.LastLevelToOpenReviewPrompt = 60;
            PressBackKey();
            Step(60);
            // The dialogue is closed, but the next wedding isn't ready: the hub stays in its state
            // and the blocker holds the screen until the venue has come.
            Assert.Equal((HubStates.Narrative, false, true), (HubState, IsOpen(UIPanelIds.Narrative), IsOpen(UIPanelIds.PurchaseBlocker)));

            // The new venue is looked at before the player is asked to rate the game.
            StepUntil(() => Venues.CurrentEnvironmentId == venue && !IsOpen(UIPanelIds.PurchaseBlocker));
            double seen = Time.Now;
            StepUntil(() => IsOpen(UIPanelIds.RateUs));
            Assert.InRange(Time.Now - seen, 1.9f, 2.2f);
            Step(45);
            PressBackKey();
        }
        StepUntil(meeting);
        StepUntilAtRest();
        Assert.Equal((venue, venue), (Tasks.GetCurrentWeddingEnvironmentID(), Venues.CurrentEnvironmentId));
    }

    [Fact]
    public void A_finished_venue_can_be_visited_though_the_window_was_made_wide_meanwhile_and_the_current_one_comes_back()
    {
        Start(level: 20, prepare: player =>
        {
            player.Core.WeddingId = 1;
            player.Core.WeddingName = Cove;
            player.Core.CompletedTasks = [1];
        });
        StepUntilAtRest();
        FSM_HubWorld.FSM.ChangeState(HubStates.VenueList);
        var list = (PNL_WeddingVenueList)StepUntilOpen(UIPanelIds.VenueList);
        // Resized while the list is open, so the list has to fit the new width before its last
        // card can be tapped.
        Display.Resize(1280, 720);
        Step(2);
        list.UI_Bottom();
        Step();
        Tap(list.Object.GetAllBelow<WeddingVenueCard>()[^1].Object.Find("Visit")!);
        StepUntilOpen(UIPanelIds.WeddingView);
        Assert.Equal((Garden, false), (Venues.CurrentEnvironmentId, IsOpen(UIPanelIds.HubNavBar)));

        PressBackKey();
        StepUntilOpen(UIPanelIds.VenueList);
        Assert.Equal((true, false, true), (Stands("jetty", "planks"), Venues.EnvironmentIsLoaded(Garden), IsOpen(UIPanelIds.HubNavBar)));
        // In a wide window, a button that isn't selected shows its name, too.
        Assert.Equal("Named", Service.Get<UIPanelService>().GetPanel<PNL_NavigationBar>(UIPanelIds.HubNavBar).shopNav.CurrentState!.Name);
    }

    [Fact]
    public void A_visit_that_fails_brings_the_current_venue_back()
    {
        Start(level: 20, prepare: player => player.Core.BeginWedding(1));
        StepUntilAtRest();
        FSM_HubWorld.FSM.ChangeState(HubStates.VenueList);
        var card = StepUntilOpen(UIPanelIds.VenueList).Object.GetAllBelow<WeddingVenueCard>()[^1];
        // Spoils the loaded template, so that building the venue fails.
        Assets.Load<SceneObject>(new VenueFolder(Garden).Template).GetBelow<Scenery>()!.Parts = null!;
        // Not awaited here, as it goes on only after the error popup is closed.
        var visit = card.UI_ViewWedding();
        CloseError();
        StepUntil(visit);
        Assert.Equal((HubStates.VenueList, Cove, false), (HubState, Venues.CurrentEnvironmentId, IsOpen(UIPanelIds.PurchaseBlocker)));
    }

    [Fact]
    public void A_part_without_a_picture_is_logged_and_the_hub_opens_all_the_same()
    {
        var garden = Assets.Load<SceneObject>(new VenueFolder(Garden).Template);
        garden.GetBelow<Scenery>()!.Parts[0].Name = "missing";
        foreach (var task in garden.GetAllBelow<DecorationItem>()) task.Parts.Clear(); // their marks have no part to hover over
        Start(level: 20);
        StepUntilAtRest();
        Assert.Contains("back-missing", Assert.Single(TakeErrors()));
    }

    /// <summary>
    /// Marks tasks 1 to count as done, and gives 16 stars whatever the count. At level 2 that is
    /// more than was won, so the repair at the start doesn't change it.
    /// </summary>
    static void StartWithTasksDone(int count, int level = 2)
    {
        Start(level, coins: Coins, prepare: player =>
        {
            player.Core.CompletedTasks = [.. Enumerable.Range(1, count)];
            player.Inventory.SetBalance("ST", Stars);
        });
        StepUntilAtRest();
    }

    static void AssertCounters(int coins, int stars)
    {
        Assert.Equal((coins, stars), (Player.Currency.Coins, Player.Currency.Stars));
        // The labels are compared as text, so the expected numbers go through the formatting of
        // the chosen language first.
        Assert.Equal((LocManager.FormatNumber(coins), LocManager.FormatNumber(stars)), (Shown("CN"), Shown("ST")));

        static string Shown(string code) => PNL_Currency.GetCurrencyLabel(code).Get<TextLabel>()!.Text;
    }
}
