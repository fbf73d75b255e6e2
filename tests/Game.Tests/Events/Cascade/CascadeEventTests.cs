using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Outside;
using Lumavale.Screens.Hub;
using Lumavale.Screens.Level;

namespace Lumavale.Events;

public class CascadeEventTests : LevelFlowTest
{
    const int Coins = 1000;

    static readonly DateTime monday = new(2026, 1, 5, 10, 0, 0, DateTimeKind.Utc), end = new(2026, 1, 7, 0, 0, 0, DateTimeKind.Utc);
    static readonly PanelID Started = UIPanelIds.CascadeEventStartedDiamond, Ladder = UIPanelIds.CascadeEventRewardListDiamond;

    static CascadeEventScriptable Cascade => CascadeEventScriptable.Current;

    static CascadeEventPlayerData Record => Cascade.TypedPlayerEventData;

    static int StoredCoins => Stored(player => player.Inventory.Balance("CN"));

    static string BarText => CascadeEventHubMenuRewardUIManager.Instance.progressBar.progressLabel.Text;

    [Fact]
    public void It_is_announced_played_for_a_tier_ended_by_the_clock_and_begun_again_with_planes()
    {
        StartOn(monday, level: 3);
        // The survey waits for the ladder, which the announcement leads to.
        SurveySettings.Instance.isEnabled = true;
        SurveySettings.Instance.requiredLevel = 1;
        Press(Started, "Close");
        Step(90);
        Press(Ladder, "Play");
        Press(Match3PanelIDs.PlayPanel, "Start");
        PlayUntilPointsAreGathered();
        int before = Record.EventPoints = PointsFor(1) - 1;
        Win();
        Assert.Equal(before + Cascade.LastLevelScoreCounter, Record.EventPoints);
        int tiers = Cascade.GetClaimableRewardTier() + 1;
        ClaimReward();
        Press(tiers == 1 ? UIPanelIds.CascadeSingleReward : UIPanelIds.CascadeMultipleReward, "Tap");
        Assert.InRange(PNL_Currency.GetCurrencyAmountShown("CN"), Coins + Match3.Match3Settings.CompleteLevelCoins, StoredCoins);
        StepUntilIdle();
        Assert.Equal(tiers, Record.ClaimedTiers);
        Assert.Equal($"{Record.EventPoints - PointsFor(tiers)}/{Cascade.GetNextReward().requiredPoints}", BarText);

        Touch(UIPanelIds.HubWorld, "CascadeButton");
        StepUntilOpen(Ladder);
        OutsideWorld.UtcNow = end.AddMinutes(1);
        StepUntil(() => !Record.EventIsActive && !IsOpen(Ladder), 600);

        StartOn(monday.AddDays(5));
        Press(UIPanelIds.CascadeEventStartedAirplane, "Close");
        Press(UIPanelIds.CascadeEventRewardListAirplane, "Close");
        Assert.Equal((CascadeEventTargetType.HomingTile, 0, 0, $"0/{PointsFor(1)}"), (Record.CascadeTarget, Record.EventPoints, Record.ClaimedTiers, BarText));
    }

    [Fact]
    public void A_level_reports_its_points_in_the_total_only_when_it_is_won()
    {
        Join();
        Record.EventPoints = 1;
        EnterLevel();
        PlayUntilPointsAreGathered();
        StepUntilPlayable();
        int gathered = Cascade.TemporaryScoreCounter;
        EventManager.Fire(this, new M3_QuitLevel());
        Win();
        int won = Cascade.LastLevelScoreCounter;
        Assert.Equal(
            ["START 0 1", $"QUIT {gathered} 1", $"COMPLETE {won} {1 + won}"],
            from line in Services.AnalyticsTests.Recorded()
            where line.Name == "match3Event"
            select $"{line.Parameters!["match3LevelStatus"]} {line.Parameters["levelCascadePoints"]} {line.Parameters["totalCascadePoints"]}");
    }

    [Theory]
    [InlineData(0, 0, null, 0)]
    [InlineData(3, 4, "CascadeGiftBox", 150)]
    [InlineData(1, 5, "CascadeMultipleReward", 350)]
    [InlineData(9, 10, "CascadeGiftBox", 350)]
    [InlineData(0, 10, "CascadeMultipleReward", 1200)]
    [InlineData(10, 10, null, 0)]
    public void A_gain_presents_and_pays_the_tiers_that_it_completes(int from, int to, string? panel, int coins)
    {
        Join();
        Record.ClaimedTiers = from;
        Record.EventPoints = PointsFor(from);
        Gain(PointsFor(to) - PointsFor(from) + 1);
        if (panel == "CascadeGiftBox")
        {
            Press(panel, "TapToOpen");
            StepUntil(Panels.GetPanel<PNL_GiftBoxOpen>(panel).WaitRewardsShown());
        }
        if (panel != null) Press(panel, panel == "CascadeGiftBox" ? "TapToClaim" : "Tap");
        StepUntilIdle();
        StepUntil(() => !IsOpen(UIPanelIds.InteractionBlockerPanel), 600);
        Step(5);
        Assert.Equal((to, to < 10), (Record.ClaimedTiers, Record.EventIsActive));
        Assert.Equal((Coins + coins, Coins + coins), (StoredCoins, PNL_Currency.GetCurrencyAmountShown("CN")));
    }

    [Theory]
    [InlineData(Fault.LostBefore, false)]
    [InlineData(Fault.LostAfter, false)]
    [InlineData(Fault.Late, false)]
    [InlineData(Fault.Doubled, false)]
    [InlineData(Fault.TicketExpired, false)]
    [InlineData(Fault.LostAfter, true)]
    [InlineData(Fault.Hangs, true)]
    public void A_claim_pays_once_and_keeps_what_is_won_meanwhile(Fault fault, bool restarts)
    {
        Join();
        Record.EventPoints = PointsFor(1);
        StepUntil(Cascade.SaveEventDataAsync());
        OutsideWorld.Fail(fault, on: "CascadeClaim", times: 1);
        var claims = Task.WhenAll(Cascade.ClaimRewards(), Cascade.ClaimRewards());
        Record.EventPoints++; // not saved yet, so a restart loses it
        if (restarts)
        {
            Step(10);
            StartOn(monday);
            Press(Ladder, "Close");
        }
        else StepUntil(claims);
        TakeErrors();
        Assert.Equal((1, PointsFor(1) + (restarts ? 0 : 1), Coins + 100), (Record.ClaimedTiers, Record.EventPoints, StoredCoins));
    }

    [Fact]
    public void Tiers_that_were_paid_by_a_claim_that_failed_are_not_paid_again()
    {
        Join();
        Record.EventPoints = PointsFor(1);
        OutsideWorld.Fail(Fault.LostAfter, on: "CascadeClaim");
        OutsideWorld.Fail(Fault.Refused, on: "CascadeClaim");
        Assert.ThrowsAny<Exception>(() => StepUntil(Cascade.ClaimRewards()));
        Assert.Equal((1, Coins + 100), (Record.OwedPrizes.Count, StoredCoins));

        Record.EventPoints = PointsFor(4);
        StepUntil(Cascade.ClaimRewards());
        Assert.Equal((0, 4, Coins + 100 + 150), (Record.OwedPrizes.Count, Record.ClaimedTiers, StoredCoins));
        TakeErrors();
    }

    [Fact]
    public void Rewards_that_are_refused_are_told_and_given_when_they_come()
    {
        Join();
        OutsideWorld.Fail(Fault.Refused, on: "CascadeClaim");
        Gain(PointsFor(1));
        StepUntilOpen(UIPanelIds.Error).UI_ClosePopup_Confirm();
        StepUntilIdle();
        TakeErrors();
        Assert.Equal((Coins, Coins), (StoredCoins, PNL_Currency.GetCurrencyAmountShown("CN")));

        Gain(PointsFor(2) - PointsFor(1));
        Press(UIPanelIds.CascadeSingleReward, "Tap");
        Press(UIPanelIds.LatePrize, "Tap");
        Step(180);
        Assert.Equal((Coins + 100, Coins + 100), (StoredCoins, PNL_Currency.GetCurrencyAmountShown("CN")));
    }

    [Fact]
    public void A_tier_that_is_refused_again_and_again_is_paid_in_the_next_instance()
    {
        Join();
        Record.EventPoints = PointsFor(1);
        OutsideWorld.Fail(Fault.Refused, on: "CascadeClaim", times: 3);
        FSM_HubWorld.RefreshHubWorldPopups().Forget();
        StepUntilOpen(UIPanelIds.Error).UI_ClosePopup_Confirm();
        OutsideWorld.UtcNow = end.AddHours(1); // runs the popups twice: for the end of the cascade, and for the new day
        Step();
        StepUntilIdle();
        Assert.Equal((Coins, false), (StoredCoins, Record.EventIsActive));
        TakeErrors();

        Step(15 * 60); // the backend takes only so many saves in 15 seconds
        OutsideWorld.UtcNow = monday.AddDays(5);
        Press(UIPanelIds.CascadeEventStartedAirplane, "Close");
        Press(UIPanelIds.CascadeEventRewardListAirplane, "Close");
        Press(UIPanelIds.LatePrize, "Tap");
        Assert.Equal((Coins + 100, 2, 0), (StoredCoins, Record.StartedEvents, Record.ClaimedTiers));
    }

    [Fact]
    public void A_level_counts_only_the_target_and_a_lost_one_adds_nothing()
    {
        Join();
        EnterLevel();
        var tile = Match3.BoardController!.BoardState.Tiles[Match3AI.FindAllPossibleMoves(Board)[0].TileA]!;
        EventManager.Fire(this, new TileMatchEvent(0, TileColour.Red, 3, [tile], false));
        EventManager.Fire(this, new HomingCreatedEvent(tile));
        EventManager.Fire(this, new TileMatchEvent(0, TileColour.Blue, 4, [tile], false));
        Assert.Equal(4, Cascade.TemporaryScoreCounter);
        Assert.Single(PNL_Match3.Instance.CascadePointsContainer.GetAllBelow<CascadeEventMatch3Points>());
        Lose();
        Assert.Equal(0, Record.EventPoints);
    }

    [Theory]
    [InlineData(0), InlineData(5)]
    public void It_counts_what_happens_on_the_board(int daysAfterMonday)
    {
        Chance.Repeat(1);
        StartOn(monday.AddDays(daysAfterMonday), level: 3);
        StepUntil(() => Record.EventIsActive);
        Press(Cascade.EventStartPopup, "Play");
        Press(Match3PanelIDs.PlayPanel, "Start");
        StepUntilPlayable();
        var board = Board.BoardState;
        int diamonds = 0;
        int planes = 0;
        int bombs = 0; // diamonds that they destroy count, too
        board.TileDestroyed += tile => diamonds += tile is StandardColour_Tile { Colour: TileColour.Blue } ? 1 : 0;
        board.MatchPowerupCreated += (_, tile) => planes += tile is Bomb_Tile { BombType: BombType.Homing } ? 1 : 0;
        board.BombExploded += (tile, _, _) => bombs += tile is Bomb_Tile { BombType: BombType.Large } ? 1 : 0;
        foreach (var target in Board.Goals.SelectMany(goal => goal.GetTargets())) target.AddToTargetCount(5000, removeFromHiddenCount: false);
        for (int moves = 0; diamonds == 0 || planes == 0 || bombs == 0; moves++)
        {
            Assert.True(moves < 60, "The board brings no plane or no bomb");
            Board.SetRemainingTurns(20);
            Move(possible => possible.MaxBy(move => move.Type == AIMove.MoveType.TapTile ? int.MaxValue : Match3AI.MatchSize(Board, move)));
            StepUntilPlayable();
        }
        Step(60);
        Assert.Equal(Cascade.ByTarget(diamonds, planes), Cascade.TemporaryScoreCounter);
    }

    [Fact]
    public void A_level_that_outlasts_it_still_pays_and_a_clock_that_goes_back_does_not_bring_it_again()
    {
        Join();
        EnterLevel();
        var tile = Board.BoardState.Tiles[Match3AI.FindAllPossibleMoves(Board)[0].TileA]!;
        OutsideWorld.UtcNow = end.AddMinutes(1);
        EventManager.Fire(this, new TileMatchEvent(0, TileColour.Blue, PointsFor(1), [tile], false));
        Win();
        ClaimReward();
        Press(UIPanelIds.CascadeSingleReward, "Tap");
        StepUntilIdle();
        Assert.Equal((1, false, StoredCoins), (Record.ClaimedTiers, Record.EventIsActive, PNL_Currency.GetCurrencyAmountShown("CN")));

        OutsideWorld.UtcNow = monday;
        StepUntil(FSM_HubWorld.RefreshHubWorldPopups());
        Assert.Equal((false, 1), (Record.EventIsActive, Record.StartedEvents));
    }

    [Fact]
    public void After_a_month_away_what_was_reached_is_paid_and_no_old_ladder_opens()
    {
        Join();
        Record.EventPoints = PointsFor(1);
        StepUntil(Cascade.SaveEventDataAsync());
        StartOn(monday.AddDays(31));
        StepUntilIdle();
        Assert.Equal((false, false, Coins + 100), (Record.EventIsActive, IsOpen(Ladder), StoredCoins));

        // The clock goes back into the days of the instance that is over.
        StartOn(monday);
        StepUntilIdle();
        Assert.False(Record.EventIsActive);
    }

    static int PointsFor(int tiers) => Cascade.GetCurrentEventRewards().Take(tiers).Sum(tier => tier.requiredPoints);

    /// <param name="level">None: the game is started again for the same player.</param>
    static void StartOn(DateTime day, int? level = null)
    {
        if (level == null) Stop();
        RunOnly<CascadeEventScriptable>(day).requiredLevel = 1;
        Start(level, level == null ? null : Coins);
    }

    static void PlayUntilPointsAreGathered()
    {
        while (Cascade.TemporaryScoreCounter == 0)
        {
            StepUntilPlayable();
            Board.SetRemainingTurns(20);
            foreach (var target in Board.Goals.SelectMany(goal => goal.GetTargets())) target.AddToTargetCount(100, removeFromHiddenCount: false);
            Move();
        }
    }

    static void Join()
    {
        StartOn(monday, level: 3);
        Press(Started, "Close");
        Press(Ladder, "Close");
        StepUntilIdle();
    }

    static void Gain(int points)
    {
        EventManager.Fire(Cascade, new CascadePointsAppliedEvent(Record.EventPoints, points, 1, points, Coins));
        Record.EventPoints += points;
        FSM_HubWorld.RefreshHubWorldPopups().Forget();
    }

    static void Press(PanelID panel, string name)
    {
        StepUntilOpen(panel);
        Touch(panel, name);
    }
}
