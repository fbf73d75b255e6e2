using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Outside;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

public class DailyRushLadderTests : DailyRushTest
{
    [Theory]
    [InlineData(Fault.LostBefore), InlineData(Fault.LostAfter), InlineData(Fault.Late), InlineData(Fault.Doubled), InlineData(Fault.TicketExpired)]
    public void Goals_reached_while_a_claim_is_on_its_way_all_pay_once(Fault fault)
    {
        StartFirstDay();
        OutsideWorld.Fail(fault, "DailyRushClaim");
        for (int goal = 0; goal < 7; goal++) Score(); // the day has six; the last score finds none
        StepUntilSaved();
        Assert.Equal(9, Record.ClaimedTiers);
        TakeErrors();
        Restart();
        Assert.Equal((9, null, 140, 140, 1300), (Record.ClaimedTiers, Record.CurrentGoal, Record.CurrentLeaderboardPoints, Record.CurrentMonthlyLeaderboardPoints, Player.Currency.Coins));
    }

    [Fact]
    public void A_claim_whose_answer_a_restart_cuts_off_has_counted_and_the_next_goal_comes_back_whole()
    {
        StartFirstDay();
        OutsideWorld.Fail(Fault.Late, "DailyRushClaim");
        Score();
        StepUntil(() => Stored(player => player.Stored.Data.GetValueOrDefault(Rush.DataKey))?.Contains("RedGem") == true);
        Restart();
        Assert.Equal((1, 10), (Record.ClaimedTiers, Record.CurrentLeaderboardPoints));
        Assert.Equal(DailyRushGoalCollectTiles.CollectableTileTypes.RedGem, Assert.IsType<TilesGoalPlayerData>(Record.CurrentGoalPlayerData).collectableTile);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_claim_that_is_refused_has_paid_once_by_the_next_day(bool wasCarriedOut)
    {
        StartFirstDay();
        for (int goal = 0; goal < 5; goal++) Score();
        StepUntilSaved();
        if (wasCarriedOut) OutsideWorld.Fail(Fault.LostAfter, "DailyRushClaim");
        OutsideWorld.Fail(Fault.Refused, "DailyRushClaim");
        Score();
        StepUntilSaved();
        Assert.NotEmpty(TakeErrors());
        Assert.Single(Record.UnpaidClaims);
        for (int day = 0; day < 2; day++)
        {
            ComeBackAfter(1);
            StepUntilIdle();
            StepUntilSaved();
            Assert.Equal((0, 140, 1300), (Record.ClaimedTiers, Record.CurrentLeaderboardPoints, Player.Currency.Coins));
        }
    }

    [Fact]
    public void Another_player_gets_neither_the_points_nor_the_news()
    {
        StartFirstDay();
        SignIn("Wren");
        OutsideWorld.Fail(Fault.Late, "DailyRushClaim");
        Score();
        Score();
        SignIn("Tobias");
        StepUntilSaved();
        TakeErrors();
        Player.CoreData.Match3Level = 9;
        Rush.TryStartEvent();
        for (int visit = 0; visit < 2; visit++) StepUntil(FSM_HubWorld.RefreshHubWorldPopups());
        Assert.Equal((1, 0, 0), (Record.StartedEvents, Record.ClaimedTiers, Record.CurrentLeaderboardPoints));
    }

    [Fact]
    public void A_goal_without_points_moves_the_ladder_and_one_that_the_next_levels_forbid_gives_way()
    {
        StartFirstDay();
        var tiers = Rush.CurrentDailyRushSet!.SetItems;
        tiers[0].RewardedContestPoints = 0;
        tiers[1].metaData = "Box";
        tiers[1].requiredCount = 9999;
        tiers[1].alternativeSets = [tiers[3]];
        Score();
        Assert.Equal((1, "CreatePowerups", 4), (Record.ClaimedTiers, Record.CurrentGoal, Rush.CurrentGoalMaxPoints));
    }

    [Fact]
    public void Each_piece_counts_once_and_a_level_that_is_given_up_counts_nothing()
    {
        StartFirstDay();
        Score();
        Score(3);
        StepUntilSaved();
        Restart();
        EnterLevel();
        HashSet<Tile> roses = [];
        EventManager.Listen<TileMatchEvent>((_, match) => roses.UnionWith(match.TileColour == TileColour.Red ? match.Tiles : []));
        EventManager.Listen<TileDestroyedEvent>((_, end) => roses.UnionWith(end.Tile is StandardColour_Tile { Colour: TileColour.Red } ? [end.Tile] : []));
        Board.SetRemainingTurns(99);
        while (roses.Count == 0) Move();
        StepUntilPlayable();
        RenewLogin();
        Assert.Equal(Math.Min(25, 3 + roses.Count), Rush.CurrentGoalPoints);

        Lose();
        FSM_Match3.FSM.ChangeState(Match3States.RestartLevel);
        Assert.Equal(3, Rush.CurrentGoalPoints);
    }

    [Fact]
    public void Every_goal_of_every_set_can_be_shown()
    {
        StartFirstDay();
        var bar = Assets.Load<SceneObject>("events/rush/bar").Instantiate().Get<DailyRushGeneralBar>()!;
        foreach (var tier in Rush.sets.SelectMany(set => set.SetItems).Where(tier => tier.goal != null))
            foreach (var choice in tier.alternativeSets.Prepend(tier))
            {
                // With nothing required, no goal gives way to another.
                choice.requiredCount = 0;
                Record.CurrentGoalPlayerData = choice.goal!.GenerateGoalPlayerData(choice, out Record.CurrentGoal);
                bar.SetUpBar(tier, showPrevious: false);
                Assert.True(bar.goalSprite.Picture != null && LocManager.HasText(bar.label!.AssignedText), $"{Record.CurrentGoal} {choice.metaData}");
            }
    }

    [Fact]
    public void Both_halves_of_a_combination_are_used()
    {
        StartFirstDay();
        Record.CurrentGoal = "UsePowerups";
        Record.CurrentGoalPlayerData = new UsePowerupsGoalPlayerData { powerupType = "Rocket", requiredCount = 99 };
        EnterLevel();
        foreach (var (combo, rockets) in new[] { (ComboType.DoubleRocket, 2), (ComboType.HomingVertical, 1), (ComboType.DiscoLarge, 0) })
        {
            Record.TemporaryCounter = 0;
            EventManager.Fire(this, new BombExplodeEvent("", combo, BombType.HorizontalRow, IsCombo: true));
            Assert.Equal(rockets, Rush.CurrentGoalPoints);
        }
    }
}
