using Lumavale.LevelFlow;
using Lumavale.Match3;
using static Lumavale.Tutorial.FTUESectionId;

namespace Lumavale.Tutorial;

public sealed class FTUEServiceTests : TutorialTest
{
    [Fact]
    public void The_record_has_one_character_for_each_section()
    {
        Start();
        Tutorial.MarkFTUELocallyCompleted(HammerUse, true);
        Tutorial.MarkFTUELocallyCompleted(SwipeMechanic, true);
        Assert.Equal(("0101", false), (Player.CoreData.CompletedFTUEs, Tutorial.HasCompletedFTUE(PicnicBasket)));
        Player.CoreData.CompletedFTUEs = FTUEService.AllCompleted;
        Assert.All(Enum.GetValues<FTUESectionId>(), section => Assert.True(Tutorial.HasCompletedFTUE(section)));
    }

    [Fact]
    public void A_section_that_was_forced_to_end_leaves_the_next_one_alone()
    {
        Start(level: 2);
        StepUntilIdle();
        Tutorial.ToggleFTUEEnabled(true);
        // Its target is on a screen that was never opened, so it is still searching when it is cancelled.
        var first = Tutorial.RunFTUE(DailyRush_Weekly, runIfAlreadyCompleted: true, saveCoreDataOnComplete: false);
        Step(5);
        Tutorial.CancelFTUE(markAsComplete: true, forceClear: true);
        _ = Tutorial.RunFTUE(HammerClaim, runIfAlreadyCompleted: true, saveCoreDataOnComplete: false);

        StepUntil(() => first.IsCompleted);

        Assert.True(first.IsCanceled);
        Assert.Equal((HammerClaim, true, true), (Tutorial.ActiveFTUE, IsOpen(UIPanelIds.FTUEDarkenator), IsOpen(UIPanelIds.FTUEDialogue)));
    }

    [Fact]
    public void A_cancelled_step_lowers_what_it_has_raised()
    {
        Start(level: 2);
        StepUntilIdle();
        var target = GUIDTag.Find("hub-tasks")!;
        var source = new CancellationTokenSource();
        var run = new WaitTap_FTUEStep { darkenatorTarget = "hub-tasks", bringTargetToFront = true }.RunStep(source.Token);
        Assert.Equal(PNL_FTUEDarkenator.Layer, target.Get<UICanvas>()?.SortingLayer);

        source.Cancel();
        StepUntil(() => run.IsCanceled);

        Assert.Null(target.Get<UICanvas>());
    }

    [Fact]
    public void The_copy_of_a_button_presses_the_real_one_once_and_leaves_it_its_tag()
    {
        Start(level: 2);
        StepUntilIdle();
        var target = GUIDTag.Find("hub-tasks")!;
        int clicks = 0;
        target.Get<UIButton>()!.OnClick.Add(() => clicks++);
        var run = new WaitClickButton_FTUEStep { darkenatorTarget = "hub-tasks", temporarilyCopyOntoDarkenator = true }.RunStep(default);
        Step(150);

        Swipe(target.Position, default);
        StepUntil(run, 10);
        Step();

        Assert.Equal((1, target), (clicks, GUIDTag.Find("hub-tasks")));
    }

    [Fact]
    public void A_levels_section_waits_until_a_popup_over_the_board_is_closed()
    {
        StartWithout(GloveUse);
        GoTo(GloveUse);
        StepUntil(() => FSM_Match3.FSM.IsInState(Match3States.PlayLevel), 2000);
        FSM_Match3.FSM.ChangeState(Match3States.PurchaseBooster, "Glove");
        Step(400);
        Assert.Null(Tutorial.ActiveFTUE);

        FSM_Match3.FSM.ChangeState(Match3States.PlayLevel);
        StepUntil(() => Tutorial.ActiveFTUE == GloveUse);
    }

    [Fact]
    public void A_section_ends_with_its_board_and_counts_as_completed()
    {
        StartWithout(MergePowerup);
        GoTo(MergePowerup);
        StepUntil(() => Hand.Shown != FTUEHand.Gesture.None);

        FSM_Match3.Leave();
        StepUntilIdle();

        // A section sets LevelFTUEComplete only while its own board stands.
        Assert.Equal((true, false, false), (Tutorial.HasCompletedFTUE(MergePowerup), Tutorial.LevelFTUEComplete, IsOpen(UIPanelIds.FTUEDarkenator)));
    }

    [Fact]
    public void An_outline_runs_clockwise_and_over_its_first_edge_again() => Assert.Equal(
        [new(-.5f, .5f), new(.5f, .5f), new(1.5f, .5f), new(1.5f, -.5f), new(.5f, -.5f), new(-.5f, -.5f), new(-.5f, .5f), new(.5f, .5f)],
        FTUELineRenderer.CalculateLineRendererPositions(
            [new((0, 0), [Direction.Up, Direction.Down, Direction.Left]), new((1, 0), [Direction.Up, Direction.Right, Direction.Down])]).ToArray());
}
