using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.Outside;
using Lumavale.Screens.Hub;
using Lumavale.Services;

namespace Lumavale.LevelFlow;

/// <summary>From the hub's play button to the reward and back: what it costs and pays, whatever fails and whenever the game is ended.</summary>
public class LevelRoadTests : LevelFlowTest
{
    const int Coins = 5000;

    /// <summary>Level, coins, lives and streak.</summary>
    static (int, int, int, int) Standing => (Player.CurrentMatch3Level, Player.Currency.Coins, Player.CoreData.QVLives.LifeCount, Player.CoreData.TotalWinStreak);

    [Fact]
    public void A_login_that_is_renewed_during_a_level_covers_no_move_of_the_player()
    {
        Start(level: 3);
        EnterLevel();
        bool isLoggingIn = false;
        OutsideWorld.Called += call => isLoggingIn |= call.StartsWith("Backend.Login", StringComparison.Ordinal);
        OutsideWorld.Fail(Fault.Late, on: "Backend.Login");
        ServerService.Server.Authentication.ForceLoginTokenExpiry();
        StepUntil(() => isLoggingIn);
        Assert.False(IsOpen(UIPanelIds.PurchaseBlocker));
    }

    [Fact]
    public void The_win_that_reaches_a_short_goal_fills_its_bar()
    {
        Start(level: 4);
        EnterLevel();
        Win();
        var bar = StepUntilOpen(Match3PanelIDs.EORPanel).Object.GetBelow<ShortGoalProgress>()!;
        Assert.Equal("2 / 3", bar.barLabel.Text);
        Step(60);
        Assert.Equal(("3 / 3", "Unlocks"), (bar.barLabel.Text, bar.anim.CurrentState!.Name));
    }

    [Fact]
    public void A_won_level_pays_and_its_star_flies_into_the_bar()
    {
        Start(level: 3, Coins);
        int stars = Player.Currency.Stars;
        EnterLevel();
        var board = Board.BoardState;
        board.ExtraCash = 40; // as cash boxes spill it
        var place = board.TilesInPlay.Last(); // away from the first move
        place.Remove();
        board.PlaceTile(Assets.Load<TileFactory>("kinds/cash-box/layers-1").CreateTile(place.Position, board)); // 20 for the bonus to spill
        Win();
        ClaimReward();
        Perform(Gestures.Click(Input.Pointers[0].Position)); // a second click on the button does nothing
        StepUntil(() => FSM_HubWorld.InMainMenu);
        Assert.Equal((stars, true), (PNL_Currency.GetCurrencyAmountShown("ST"), FSM_HubWorld.IsShowingHubWorldPopups));
        StepUntilIdle();
        Assert.Equal((4, Coins + 360, 5, 1), Standing);
        Assert.Equal((stars + 1, Coins + 360), (PNL_Currency.GetCurrencyAmountShown("ST"), PNL_Currency.GetCurrencyAmountShown("CN")));
        Assert.Null(Match3.BoardController);
        EnterLevel();
    }

    [Fact]
    public void A_win_whose_answer_is_lost_begins_no_streak_before_streaks_are_unlocked()
    {
        Start(level: 3, Coins);
        EnterLevel();
        OutsideWorld.Fail(Fault.LostAfter, on: "CompleteLevel");
        Win();
        StepUntil(() => Player.CurrentMatch3Level == 4);
        Assert.NotEmpty(TakeErrors());
        Assert.Equal((0, 0), (Player.CurrentStreak, Stored(player => player.Core.WinStreak)));
    }

    [Fact]
    public void A_continue_is_paid_once_with_the_next_move_and_the_next_one_costs_more()
    {
        Start(level: 3, coins: 2999);
        EnterLevel();
        Lose();
        StepUntil(Task.WhenAll(Match3.ContinueLevel(free: false, applyBoosters: true), Match3.ContinueLevel(free: false, applyBoosters: true)));
        Step(60);
        Assert.Equal((5, 2999), (Board.TurnsRemaining, Player.Currency.Coins));

        Lose();
        Assert.Equal((1799, 1), (Player.Currency.Coins, Match3.CurrentLevelContinuesUsed));
        Assert.Contains("not have enough currency", Match3.ContinueLevel(free: false, applyBoosters: true).Exception!.Message);

        Board.AddTurns(-4); // an alarm clock takes moves, even below 0
        StepUntil(Match3.ContinueLevel_Ad(3));
        Assert.Equal(3, Board.TurnsRemaining);
        Win();
        ClaimReward();
        StepUntilIdle();
        Assert.Equal((4, 2099, 5, 1), Standing);
    }

    [Theory]
    [InlineData("before the first move", 3, Coins, 5, 2)]
    [InlineData("after the first move", 3, Coins, 4, 0)]
    [InlineData("continued", 3, Coins, 4, 0)]
    [InlineData("continued and moved", 3, Coins - 1200, 4, 0)]
    [InlineData("won, and the answer is on its way", 4, Coins + 300, 5, 3)]
    [InlineData("at the reward", 4, Coins + 300, 5, 3)]
    [InlineData("while the star flies", 4, Coins + 300, 5, 3)]
    public void The_game_may_be_ended_at_any_moment(string moment, int level, int coins, int lives, int streak)
    {
        Start(level: 3, Coins, player => player.Core.TotalWinStreak = 2);
        EnterLevel();
        if (moment == "after the first move") Move();
        else if (moment.StartsWith("continued"))
        {
            Lose();
            StepUntil(Match3.ContinueLevel(free: false, applyBoosters: true));
            if (moment.EndsWith("moved")) Move();
        }
        else if (moment != "before the first move")
        {
            if (moment.StartsWith("won")) OutsideWorld.Fail(Fault.Late, on: "CompleteLevel");
            Win();
            if (moment == "at the reward") StepUntilState(Match3States.Rewards);
            if (moment == "while the star flies") ClaimReward();
        }
        Step(moment == "while the star flies" ? 60 : 20);
        Restart();
        Assert.Equal((level, coins, lives, streak), Standing);
    }

    [Theory]
    [InlineData("LevelCompleteEvent")]
    [InlineData("LevelWonEvent")]
    [InlineData("LevelCompleteBannerAppearEvent")]
    [InlineData("EORTileSpawnedEvent")]
    [InlineData("TryShowFirstAttemptBanner")]
    [InlineData("WellDoneScreenAppearEvent")]
    [InlineData("WellDoneStarDestroyEvent")]
    [InlineData("an event's own celebration")]
    [InlineData("a call in the card's animation")]
    [InlineData("the flight of the bonus")]
    [InlineData("the flight of the star")]
    public void A_win_is_paid_and_leads_back_to_the_hub_whoever_fails_on_the_way(string failing)
    {
        Start(level: 3, Coins);
        Break<LevelCompleteEvent>();
        Break<LevelWonEvent>();
        Break<LevelCompleteBannerAppearEvent>();
        Break<EORTileSpawnedEvent>();
        Break<TryShowFirstAttemptBanner>();
        Break<Screens.Level.WellDoneScreenAppearEvent>();
        Break<Screens.Level.WellDoneStarDestroyEvent>();
        if (failing.StartsWith("a call")) EventManager.Listen<Screens.Level.WellDoneFireworkExplodeEvent>(() => throw new InvalidOperationException("Broken"));
        if (failing.EndsWith("bonus")) Match3.ViewLibrary.MoveConversionRay = null!;
        if (failing.EndsWith("star")) Panels.GetPanel<Screens.Level.PNL_Reward>(Match3PanelIDs.EORPanel).StarParticles.SystemTemplate = null;
        if (failing.StartsWith("an event")) FSM_Match3.AddEORSequence(0, () => throw new InvalidOperationException("Broken"));
        EnterLevel();
        Win();
        ClaimReward();
        StepUntilIdle();
        StepUntil(() => !HubWorldFlyouts.AreUnderWay);
        if (failing.StartsWith("the flight")) Assert.NotEmpty(TakeErrors());
        else if (failing.StartsWith("a call")) Assert.Contains(TakeErrors(), error => error.Contains("Broken")); // once for each firework
        else Assert.Contains("Broken", Assert.Single(TakeErrors()));
        Assert.Equal(((4, Coins + 300, 5, 1), Coins + 300), (Standing, PNL_Currency.GetCurrencyAmountShown("CN")));

        void Break<T>() where T : struct
        {
            if (typeof(T).Name == failing) EventManager.Listen<T>(() => throw new InvalidOperationException("Broken"));
        }
    }

    [Fact]
    public void A_celebration_that_stands_still_gives_way_to_a_touch()
    {
        Start(level: 3, Coins);
        Panels.GetPanel(Match3PanelIDs.EORCalloutPanel).Get<Animator>()!.Speed = 0;
        EnterLevel();
        Win();
        Step(300);
        Touch(Match3PanelIDs.EORCalloutPanel, "Veil");
        ClaimReward();
        StepUntilIdle();
        Assert.Equal((4, Coins + 300, 5, 1), Standing);
    }

    [Theory]
    [InlineData("the level file")]
    [InlineData("the track")]
    [InlineData("the board")]
    [InlineData("the stars of its difficulty")]
    [InlineData("the report of the win")]
    public void What_cannot_be_mended_is_told_and_the_next_level_can_be_played(string failing)
    {
        Start(level: 3, Coins);
        var levels = Service.Get<GameSpecificMatch3LevelService>();
        var settings = Match3.Match3Settings;
        var difficulties = settings.LevelDifficultySettings;
        var entry = levels.GetLevelCache(3)!;
        OpenPregame();
        if (failing == "the level file") levels.CustomLevelRef = "levels/nowhere";
        if (failing == "the track") entry.LevelAssetGUID = "";
        if (failing == "the board") EventManager.Listen<LevelLoadedEvent>(Fail);
        Touch(Match3PanelIDs.PlayPanel, "Start");
        if (failing is "the stars of its difficulty" or "the report of the win")
        {
            StepUntilPlayable();
            if (failing == "the report of the win") ((QVMatch3API)Match3.Match3Api).OnFillLevelCompleteRequest += (request, _) => request.expectedLevel = 99;
            else EventManager.Listen<LevelCompleteEvent>(() => settings.LevelDifficultySettings = []);
            Win();
            settings.LevelDifficultySettings = difficulties;
            if (failing == "the report of the win") ClaimReward();
        }

        StepUntilOpen(UIPanelIds.Error);
        Step(120);
        Panels.GetPanel(UIPanelIds.Error).Object.GetAllBelow<UIButton>().Single(button => button.Object.IsActive).OnClick.Invoke();
        StepUntilIdle();
        Assert.NotEmpty(TakeErrors());
        Assert.Equal((3, Player.Currency.Stars), (Player.CurrentMatch3Level, PNL_Currency.GetCurrencyAmountShown("ST")));
        levels.CustomLevelRef = null;
        entry.LevelAssetGUID = "levels/main/003";
        EventManager.RemoveListener<LevelLoadedEvent>(Fail);
        EnterLevel();

        static void Fail(object sender, LevelLoadedEvent loaded) => throw new InvalidOperationException("Broken");
    }

    [Theory]
    [InlineData(2, true, false, 1)]
    [InlineData(1, true, false, 1)]
    [InlineData(1, false, false, 0)]
    [InlineData(2, false, true, 2)]
    public void The_first_move_takes_a_life_unless_the_level_spares_it(int lives, bool sparesLast, bool hasEndlessMoves, int left)
    {
        Start(level: 3);
        while (Player.CoreData.QVLives.LifeCount > lives) Player.CoreData.QVLives.ConsumeLife();
        EnterLevel();
        Board.Level.PreventLosingAllLives = sparesLast;
        Board.Level.InfiniteTurns = hasEndlessMoves;
        Move();
        Assert.Equal((left, left < lives), (Player.CoreData.QVLives.LifeCount, Match3.LifeConsumedForCurrentLevel));
    }

    [Fact]
    public void The_first_move_is_stored_as_a_loss_and_a_win_in_a_long_streak_makes_the_next_level_harder()
    {
        Start(level: 11, prepare: player => player.Core.TotalWinStreak = 3);
        EnterLevel();
        Move();
        Step(20);
        Restart();
        Assert.True(Player.SecondaryCoreData.LastMatchWasLoss);

        Player.CoreData.TotalWinStreak = 3;
        EnterLevel();
        Win();
        Step(20);
        Restart();
        Assert.Equal((false, 1), (Player.SecondaryCoreData.LastMatchWasLoss, Player.SecondaryCoreData.LevelDifficultyIncreaseStep));
    }

    [Fact]
    public void Autoplay_fills_a_developers_purse_and_goes_to_its_first_level()
    {
        Start(level: 3, Coins, player => player.SetStatistic("isDev", 1));
        StepUntilIdle();
        var autoplay = Service.Get<AutoplayService>();
        autoplay.StartLevel = 8;
        autoplay.StartAutoplay();
        StepUntil(() => Stored(player => player.Core.Level) == 8, 600);
        autoplay.StopAutoplay();
        Assert.Equal((true, 8), (Player.Currency.Coins > 90_000, autoplay.EndLevel));
    }

    [Fact]
    public void A_tap_that_the_booster_refuses_is_left_to_the_board()
    {
        Start(level: 3, prepare: player => player.Inventory.Give(Match3BoosterService.HammerBoosterId, 1));
        EnterLevel();
        Service.Get<Match3BoosterService>().SetEnabledBooster("Hammer");
        Assert.True(Match3.BoardUI!.OnTileTapPerformed[0](new BoardPosition(-5, -5), default) is { IsCompleted: true, Result: false });
        Assert.Equal("Hammer", Service.Get<Match3BoosterService>().EnabledBooster);
    }

    [Fact]
    public void A_level_is_reported_from_its_start_to_its_milestone()
    {
        Start(level: 10);
        EnterLevel();
        Lose();
        StepUntil(Match3.ContinueLevel_Ad(5));
        Win();
        Step(5);
        var recorded = AnalyticsTests.Recorded();
        var reports = recorded.Where(line => line.Name == "match3Event").Select(line => line.Parameters!).ToList();
        Assert.Equal(
            ["START INPROGRESS", "COMPLETE LOST", "CONTINUE INPROGRESS", "COMPLETE WON"],
            reports.Select(report => $"{report["match3LevelStatus"]} {report["match3LevelResult"]}"));
        Assert.Equal("main-track 2 2 5", string.Join(' ', "match3LevelTrack match3LevelVersion turnsTaken lives".Split(' ').Select(name => reports[3][name])));
        Assert.Contains("tileQuantity", $"{reports[3]["tilesCollected"]}");
        Assert.Single(recorded, line => line.Name == "match3level10Complete");
    }

    [Theory]
    [InlineData(2, 5)]
    [InlineData(3, 6)]
    [InlineData(9, 8)]
    public void The_attempts_since_the_last_win_add_moves_to_a_continue(int attempts, int moves)
    {
        Start(level: 3, Coins);
        for (int lost = 1; lost < attempts; lost++) Match3PreferencesGetSet.AddOneToCurrentLoseStreak();
        EnterLevel();
        Lose();
        StepUntil(Match3.ContinueLevel(free: false, applyBoosters: true));
        Assert.Equal(moves, Board.TurnsRemaining);
        Win();
        StepUntil(() => Player.CurrentMatch3Level == 4);
        Assert.Equal(0, Match3.GetCurrentLoseStreakSettings().ExtraMoves);
    }
}
