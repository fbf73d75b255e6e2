using System.Numerics;
using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3.View;
using Lumavale.Screens.Hub;

namespace Lumavale.Hub;

public class HubTests : HubGameTest
{
    [Fact]
    public void A_new_player_goes_from_the_start_screen_to_a_level_and_into_the_hub_and_on_to_the_next()
    {
        Start();
        StepUntilOpen(UIPanelIds.StartScreen);
        Touch(UIPanelIds.StartScreen, "Start");
        var greeting = StepUntilOpen(UIPanelIds.MeetGuide);
        Step(60);
        Assert.All(greeting.Object.GetAllBelow<Sprite>(), part => Assert.True(part.Picture.Exists(), $"{part} has lost its picture"));
        Touch(UIPanelIds.MeetGuide, "Box");
        StepUntilOpen(UIPanelIds.Narrative);
        PressBackKey();
        StepUntil(() => FSM_Match3.FSM.IsInState(Match3States.PlayLevel));
        Service.Get<GameSpecificMatch3Service>().AutoWin = true;
        Service.Get<AutoplayService>().StartAutoplay();
        StepUntil(() => FSM_HubWorld.InHub, 30_000);
        Service.Get<AutoplayService>().StopAutoplay();
        StepUntilIdle();

        var hub = Panels.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld);
        Assert.Equal(("2", 1, "1", "0/12"), (hub.playButtonLabel.Text.Split(' ')[^1], hub.HubVisitCounter, hub.taskButtonNotifierTxt.Text, hub.taskCompleteLabel.Text));
        Assert.Contains(hub.taskButtonCompletionSlider, hub.taskButton.GetAllBelow<UISlider>()); // the events' widgets have bars, too
        Assert.Equal((1, Player.Currency.Coins), (PNL_Currency.GetCurrencyAmountShown(PNL_Currency.Stars), PNL_Currency.GetCurrencyAmountShown(PNL_Currency.Coins)));
        Touch(UIPanelIds.HubWorld, "PlayButtons");
        Assert.Equal(HubStates.HubWorldPregame, HubState);
    }

    [Theory]
    [InlineData(false, "OutOfLevels"), InlineData(true, "EndlessContentUpdate")]
    public void Past_the_last_level_the_player_is_told_what_comes_and_returns_to_the_main_menu(bool isUpdateOut, string popup)
    {
        Start(level: 2);
        StepUntilIdle();
        Player.CoreData.Match3Level = 100_000;
        ServerService.ServerConfig.endlessModeRequireUpdate = isUpdateOut;
        FSM_HubWorld.FSM.ChangeState(HubStates.HubWorldPregame);
        StepUntilOpen(popup);
        PressBackKey();
        Assert.False(IsOpen(popup));
        Assert.DoesNotContain(HubState, (string[])[HubStates.HubWorldPregame, HubStates.OutOfLevels]);
    }

    [Fact]
    public void An_outdated_version_gets_no_further_than_the_store_page()
    {
        WebPages.Instance.Store = "https://store.example/lumavale";
        Title.Data["1_QVConfig"] = """{ "isVersionLocked": true }""";
        Start(level: 2);
        var opened = new List<Uri>();
        App.AddressOpened += opened.Add;
        StepUntilOpen(UIPanelIds.UpdateRequiredPopup);
        PressBackKey();
        Touch(UIPanelIds.HubNavBar, "Settings");
        Touch(UIPanelIds.UpdateRequiredPopup, "Go");
        Assert.Equal((HubStates.HubPopup, 1), (HubState, opened.Count));
    }

    [Fact]
    public void Popups_come_in_their_order_and_the_first_that_shows_something_ends_the_run()
    {
        Start(level: 2);
        StepUntilIdle();
        var asked = new List<HubPopupStep>();
        foreach (var step in (HubPopupStep[])[HubPopupStep.ReviewPrompt, HubPopupStep.Survey, HubPopupStep.OutOfLives])
        {
            FSM_HubWorld.AddPopupStep(step, async _ =>
            {
                asked.Add(step);
                await Wait.Seconds(1);
                return step == HubPopupStep.Survey;
            });
        }
        Touch(UIPanelIds.HubNavBar, "Settings");
        PressBackKey();
        Touch(UIPanelIds.HubWorld, "PlayButtons");
        Assert.True(FSM_HubWorld.InMainMenu);
        StepUntilIdle();
        Assert.Equal([HubPopupStep.OutOfLives, HubPopupStep.Survey], asked);
    }

    [Fact]
    public void The_back_key_closes_what_lies_on_top_and_nothing_else()
    {
        Start(level: 2);
        StepUntilIdle();
        Touch(UIPanelIds.HubNavBar, "Settings");
        Panels.GetPanel(UIPopupIds.PopupDefault).ShowPopup();
        Step(45);
        PressBackKey();
        Assert.Equal((false, HubStates.Settings), (IsOpen(UIPopupIds.PopupDefault), HubState));
        PressBackKey();
        Assert.Equal(HubStates.MainMenu, HubState);
    }

    /// <summary>In a wide window the list of venues scrolls sideways.</summary>
    [Theory]
    [InlineData(720, 1280, HubStates.Settings), InlineData(1280, 720, HubStates.VenueList)]
    public void A_swipe_leads_to_the_next_screen_unless_a_list_needs_it(int width, int height, string screen)
    {
        Start(level: 2);
        StepUntilIdle();
        Display.Resize(width, height);
        Touch(UIPanelIds.HubNavBar, "Venues");
        Step(60);
        Swipe(Camera.Main!.View.Center, new(Camera.Main.View.Width * -.4f, 0));
        Assert.Equal(screen, HubState);
    }

    [Fact]
    public void The_back_key_leads_from_every_screen_to_the_main_menu()
    {
        Start(level: 2);
        StepUntilIdle();
        string[] states =
        [
            HubStates.Store, HubStates.VenueList, HubStates.TaskList, HubStates.HubWorldPregame, HubStates.OutOfLevels,
            HubStates.RateUs, HubStates.ShortGoalsGift, HubStates.EndlessModeStarted,
        ];
        PanelID[] popups = [UIPanelIds.Help, UIPanelIds.NewContentAvailable, UIPanelIds.EndlessContentUpdate];
        (string Name, Action Open)[] screens =
        [
            .. states.Select(state => (state, (Action)(() => FSM_HubWorld.FSM.ChangeState(state)))),
            .. popups.Select(popup => ($"{popup}", (Action)(() => FSM_HubWorld.OpenPopup(popup)))),
            ("the profile", PNL_Currency.Instance.UI_AvatarButtonClicked),
            ("the settings", PNL_Currency.Instance.UI_SettingsButtonClicked),
            ("the lives", () => Panels.Show(PNL_Currency.GetCurrentLivesPanel())),
            ("no lives, asked for over the bus", () => EventManager.Fire(this, new EventParams.HubWorld.ShowOutOfLives())),
            ("the survey", () => FSM_HubWorld.FSM.ChangeState(HubStates.SurveyOffer, SurveySettings.Current)),
            ("too few stars", () => Array.ForEach([HubStates.TaskList, HubStates.NotEnoughStars], state => FSM_HubWorld.FSM.ChangeState(state))),
        ];
        foreach (var (name, open) in screens)
        {
            open();
            Step(60);
            Assert.False(IsHome(), $"{name} has not opened");
            for (int presses = 0; !IsHome(); presses++)
            {
                Assert.True(presses < 15, $"{name} stays: {string.Join(", ", Panels.ActivePanels)}");
                PressBackKey();
            }
            StepUntilIdle();
        }

        static bool IsHome() => FSM_HubWorld.InMainMenu && ShowsOnlyTheBars;
    }

    [Fact]
    public void A_swipe_steps_one_screen_from_the_one_that_is_shown()
    {
        Start(level: 2);
        StepUntilIdle();
        // The panel of the flights stays open from now on, and must not prevent swipes.
        StepUntil(HubWorldFlyouts.Instance.ShowCoinFlyout(0, 10, default));
        (string From, Vector2 Way, string To)[] swipes =
        [
            (HubStates.MainMenu, new(-.15f, 0), HubStates.MainMenu),
            (HubStates.MainMenu, new(-.3f, .35f), HubStates.MainMenu),
            (HubStates.Settings, new(-.3f, 0), HubStates.Settings),
            (HubStates.Settings, new(.3f, 0), HubStates.VenueList),
            (HubStates.VenueList, new(.3f, .1f), HubStates.MainMenu),
        ];
        foreach (var (from, way, to) in swipes)
        {
            if (HubState != from) FSM_HubWorld.FSM.ChangeState(from);
            Step(45);
            var start = Display.Size * new Vector2(.5f, .13f);
            Input.Press(start);
            Step(5);
            Input.Release(start + way * Display.Size.X);
            Step(45);
            Assert.Equal(to, HubState);
        }
    }

    [Fact]
    public void A_counter_can_be_pressed_only_where_it_answers()
    {
        Start(level: 2);
        StepUntilIdle();
        Assert.Equal(["Avatar", "Coins", "Lives", "Stars"], Usable());
        FSM_HubWorld.FSM.ChangeState(HubStates.TaskList);
        Step(60);
        Assert.Equal(["Stars"], Usable());

        static IEnumerable<string> Usable() => PNL_Currency.Instance.Object.GetAllBelow<UIButton>().Where(button => button.IsUsable).Select(button => button.Object.Name);
    }

    [Fact]
    public void The_counters_follow_the_record_unless_a_fly_out_counts_for_them()
    {
        Start(level: 2, coins: 1250);
        StepUntilIdle();
        var bar = PNL_Currency.Instance;
        (string, string, bool) Lives() => (bar.heartsText.TextMesh.Text, bar.heartsTimer.TextMesh.Text, bar.heatPlusContainer.ActiveSelf);
        Assert.Equal(("5", "Full", false), Lives());

        Player.CoreData.QVLives.ConsumeLife();
        Step(90);
        var left = Player.CoreData.QVLives.TimeBeforeRecharge;
        Assert.Equal(("4", $"{left:mm\\:ss}", true), Lives());
        Assert.Equal("Match3/MoreLives", PNL_Currency.GetCurrentLivesPanel());

        PNL_Currency.ToggleAutoRefreshCurrencyEnabled(false);
        PNL_Currency.AddCurrencyAmount(PNL_Currency.Coins, -250);
        EventManager.Fire(this, new UserDataUpdatedEvent());
        Assert.Equal("1,000", bar.coinsText.TextMesh.Text);
        PNL_Currency.ToggleAutoRefreshCurrencyEnabled(true);
        EventManager.Fire(this, new UserDataUpdatedEvent());
        Assert.Equal("1,250", bar.coinsText.TextMesh.Text);

        PNL_Currency.ToggleAutoRefreshLivesEnabled(false);
        Player.CoreData.QVLives.ResetLives();
        var flight = bar.ShowLivesGain(false, 1, bar.LivesContainer.Position, default, 1);
        Step(30);
        Assert.Equal("4", Lives().Item1);
        StepUntil(flight);
        Step();
        Assert.Equal(("5", "Full", false), Lives());
    }

    [Theory]
    [InlineData("00:59:59", "59:59"), InlineData("01:05:07", "1:05:07"), InlineData("2.03:04:05", "2:3:04:05")]
    public void Infinite_lives_show_as_much_of_the_time_as_there_is(string time, string shown) => Assert.Equal(shown, PNL_Currency.FormatInfiniteLivesTime(TimeSpan.Parse(time)));
}
