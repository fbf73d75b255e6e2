using Lumavale.Meta;
using Lumavale.Outside;
using Lumavale.Screens.Hub;

namespace Lumavale.Hub;

/// <summary>Whatever fails, the player is told, and can go on.</summary>
public class HubFailureTests : HubGameTest
{
    static StateMachine Hub => FSM_HubWorld.FSM;

    static ILoadingTransitionService Transitions => Service.Get<ILoadingTransitionService>();

    [Fact]
    public void The_hub_is_never_left_deaf()
    {
        Start(level: 2);
        StepUntilIdle();
        FSM_HubWorld.AddState("Throws", _ => throw new IOException("broken"));
        FSM_HubWorld.AddAsyncState("ThrowsLater", async () =>
        {
            Panels.Hide(UIPanelTags.HubWorld);
            await FailLater();
        });
        Hub.AddTransition(HubStates.MainMenu, "Throws").AddTransition(HubStates.MainMenu, "ThrowsLater");

        (string What, Action Fail)[] failures =
        [
            .. Enum.GetValues<HubPopupStep>().Select(step => ($"the step {step}", (Action)(() => FailOnce(step, FailLater)))),
            ("a step that fails at once", () => FailOnce(HubPopupStep.Survey, () => throw new IOException("broken"))),
            ("a refused change of state", () => FailOnce(HubPopupStep.Survey, () => Hub.ChangeStateAsync(HubStates.WeddingComplete))),
            ("a step behind the blocker", () => FailOnce(HubPopupStep.LiveEvents, () => AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, FailLater()))),
            ("a state that can't be entered", () => Hub.ChangeState("Throws")),
            ("a state whose work fails", () => Hub.ChangeState("ThrowsLater")),
            ("a popup that doesn't exist", () => FSM_HubWorld.OpenPopup("Nothing")),
            ("a load under a transition", () => FailOnce(HubPopupStep.Survey, () => Transitions.ShowLoadingTransition(FailLater, LoadingTransitionId.Other))),
            ("the save of a task", () => { OutsideWorld.Fail(Fault.Refused, "CompleteTask"); BuyTask(); }),
        ];
        foreach (var (what, fail) in failures)
        {
            fail();
            StepUntilOpen(UIPanelIds.Error);
            int logged = TakeErrors().Length;
            Assert.True(what == "the save of a task" ? logged > 0 : logged == 1, $"{what}: {logged} errors"); // the backend's call tells of a refusal, too
            Touch(UIPanelIds.Error, "Retry");
            Step(120);
            if (HubState == HubStates.TaskList) PressBackKey();
            AssertHears(what);
        }
    }

    /// <summary>The venue vanishes under each step in turn: the stars' flight, the arrival, the light's flight, the claim, the gift, the wedding.</summary>
    [Theory]
    [InlineData(0), InlineData(11)]
    public void Whichever_step_of_a_task_fails_the_hub_hears_again_and_the_counters_are_right(int tasksDone)
    {
        for (int failureFrame = 1; failureFrame < (tasksDone == 0 ? 800 : 2000); failureFrame += tasksDone == 0 ? 70 : 170)
        {
            Start(level: 2, prepare: player =>
            {
                player.Core.CompletedTasks = [.. Enumerable.Range(1, tasksDone)];
                player.Inventory.SetBalance("ST", 5);
            });
            StepUntilIdle();
            BuyTask();
            for (int frame = 1; frame < failureFrame + 3000 && (frame <= failureFrame || !FSM_HubWorld.InMainMenu || !ShowsOnlyTheBars); frame++)
            {
                if (frame == failureFrame) Service.Get<EnvironmentService>().ClearAllEnvironments();
                if (frame % 90 == 0 && IsOpen(UIPanelIds.Error)) Touch(UIPanelIds.Error, "Retry");
                else if (frame % 90 == 0 && (HubState != HubStates.TaskList || frame > failureFrame)) Input.PressKey(Key.Escape);
                Step();
                Input.ReleaseKey(Key.Escape);
            }
            string what = $"after {failureFrame} frames, in {HubState} ({string.Join(", ", TakeErrors())})";
            Assert.True(FSM_HubWorld.InMainMenu, what);
            Step(240);
            AssertHears(what);
            Assert.Equal(Stored(player => player.Inventory.Balance("CN")), PNL_Currency.GetCurrencyAmountShown(PNL_Currency.Coins));
            Stop();
        }
    }

    [Fact]
    public void A_failure_in_the_wait_queue_holds_up_neither_the_rest_of_it_nor_the_popups()
    {
        Start(level: 2);
        StepUntilIdle();
        var claim = new TaskCompletionSource();
        int runs = 0;
        FSM_HubWorld.onEnteredHubWorldFully += () => runs++;
        FSM_HubWorld.AddToWaitQueue(FailLater());
        FSM_HubWorld.AddToWaitQueue(claim.Task);
        Hub.ChangeState(HubStates.MainMenu);
        Hub.ChangeState(HubStates.MainMenu); // this visit leaves the popups to the first one
        Step(120);
        Assert.Equal((0, true, 1), (runs, FSM_HubWorld.IsShowingHubWorldPopups, TakeErrors().Length));

        claim.SetResult();
        StepUntilIdle();
        Assert.Equal(1, runs);
        AssertHears("the queue");
    }

    [Fact]
    public void A_failed_load_uncovers_the_screen_and_transitions_that_overlap_all_end()
    {
        Start(level: 2);
        StepUntilIdle();
        var overlay = Panels.GetPanel<PNL_SceneTransitionEffect>(UIPanelIds.SceneTransitionOverlay);
        Assert.Throws<IOException>(() => StepUntil(Transitions.ShowLoadingTransition(FailLater, LoadingTransitionId.Other)));
        AssertHears("a load");

        // The second begins while the first covers, hangs, and uncovers.
        foreach (int frames in (int[])[10, 40, 75])
        {
            var loads = new List<Task> { Transitions.ShowLoadingTransition(LoadCovered, LoadingTransitionId.Other) };
            Step(frames);
            loads.Add(Transitions.ShowLoadingTransition(LoadCovered, LoadingTransitionId.EnterMatch3));
            StepUntil(Task.WhenAll(loads), 300);
            AssertHears($"a second transition after {frames} frames");
        }

        async Task LoadCovered()
        {
            await Wait.Frames(30);
            Assert.Equal(PNL_SceneTransitionEffect.TransitionState.Hang, overlay.CurrentTransitionState);
        }
    }

    static void BuyTask()
    {
        Hub.ChangeState(HubStates.TaskList);
        StepUntilOpen(UIPanelIds.TaskList).Object.GetBelow<UI_TaskCard>()!.CostButton.Press();
    }

    static async Task FailLater()
    {
        await Wait.Seconds(.5f);
        throw new IOException("broken");
    }

    static void FailOnce(HubPopupStep step, Func<Task> fail)
    {
        bool hasFailed = false;
        FSM_HubWorld.AddPopupStep(step, async _ =>
        {
            if (hasFailed) return false;
            hasFailed = true;
            await fail();
            return true;
        });
        Hub.ChangeState(HubStates.MainMenu);
    }

    /// <summary>Nothing lies over the main menu, all three bars take input, and a finger gets somewhere.</summary>
    static void AssertHears(string after)
    {
        StepUntilIdle();
        Assert.True(ShowsOnlyTheBars, $"{after}: {string.Join(", ", Panels.ActivePanels)}");
        Assert.True(Panels.GetPanel(UIPanelIds.HubWorld).GetInteractable() && PNL_Currency.Instance.pnlCanvasGroup.BlocksPointers, after);
        Touch(UIPanelIds.HubNavBar, "Settings");
        Assert.True(HubState == HubStates.Settings, after);
        Hub.ChangeState(HubStates.MainMenu);
        StepUntilIdle();
    }
}
