using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>The button of the weddings: for the tasks while some are open, then for the next couple or, after the last wedding, "coming soon".</summary>
public sealed partial class PNL_HubWorld
{
    public required SceneObject taskButton, newCoupleButton, comingSoonButton, taskButtonNotifier;
    public required TextLabel taskCompleteLabel, taskButtonNotifierTxt;
    public required UISlider taskButtonCompletionSlider;
    /// <summary>Moves whichever of the three buttons is shown.</summary>
    [NeedsAnimator(Parameters = [Impact])]
    public required Animator taskButtonAnimator;
    /// <summary>The objects that let the unattended game press those buttons.</summary>
    public SceneObject[] taskAIBehaviours = [];
    public Curve fillBarCurve = Curve.EaseInOut(0, 0, 1, 1);
    public float fillTime = 2, fillStartDelay = 1;

    public SceneObject TaskButtonContainer => taskButton;

    public static bool IsOnLastEnvironment => ServerService.User.CurrentWeddingId >= Tasks.TaskSceneCount - 1;

    public static bool CalculateTaskButtonEnabled => !Tasks.HasCompletedCurrentTasks;

    public static bool CalculateNewCoupleButtonEnabled => Tasks.HasCompletedCurrentTasks && !IsOnLastEnvironment;

    public static bool CalculateNewContentButtonEnabled => Tasks.HasCompletedCurrentTasks && IsOnLastEnvironment;

    static TaskService Tasks => Service.Get<TaskService>();

    static int TaskCount => Tasks.GetCurrentWeddingDecorationItemsTemplate().Count;

    /// <summary>True when a task is saved, and the list has not celebrated it yet.</summary>
    static bool HasPendingClaim => UIPanelService.GetPanels<PNL_TaskList>().Any(list => list.HasPendingClaim);

    /// <summary>Number of open tasks that the player's stars pay for together, the cheapest first.</summary>
    public static int GetAffordableTaskCount()
    {
        int stars = ServerService.User.Currency.Stars;
        int count = 0;
        foreach (int cost in Tasks.GetCurrentWeddingDecorationItemsTemplate().Where(task => task.IsOpen()).Select(task => task.starCost).Order())
        {
            stars -= cost;
            if (stars < 0) break;
            count++;
        }
        return count;
    }

    public void SetTaskButtonEnabled(bool isEnabled) => taskButton.SetActive(isEnabled);

    public void SetNewCoupleButtonEnabled(bool isEnabled) => newCoupleButton.SetActive(isEnabled);

    public void SetComingSoonButtonEnabled(bool isEnabled) => comingSoonButton.SetActive(isEnabled);

    /// <summary>Switches only <see cref="taskAIBehaviours"/>; <see cref="RefreshAll"/> refreshes what the player sees.</summary>
    public void RefreshHub()
    {
        foreach (var behaviour in taskAIBehaviours) behaviour.SetActive(CalculateNewCoupleButtonEnabled || taskButtonNotifier.ActiveSelf);
    }

    public void RefreshTaskButtonNotifier()
    {
        int count = GetAffordableTaskCount();
        taskButtonNotifier.SetActive(count > 0 && !HasPendingClaim);
        taskButtonNotifierTxt.Text = $"{count}";
    }

    public void SetUpTaskButtonSlider()
    {
        int doneCount = Math.Max(0, ServerService.User.TasksCompleteCount - (HasPendingClaim ? 1 : 0));
        taskCompleteLabel.Text = $"{doneCount}/{TaskCount}";
        FillTaskBar(doneCount);
    }

    public async Task PlayTaskBarFillAnim()
    {
        int doneCount = ServerService.User.TasksCompleteCount;
        if (fillStartDelay > 0) await Wait.Seconds(fillStartDelay);
        taskCompleteLabel.Text = $"{doneCount}/{TaskCount}";
        for (float timer = 0; timer < fillTime;)
        {
            await Wait.NextFrame();
            timer = Math.Min(fillTime, timer + Time.Delta);
            FillTaskBar(doneCount - 1 + fillBarCurve.Evaluate(timer / fillTime));
        }
    }

    public void PlayTaskButtonSquidgeAnimation() => taskButtonAnimator.SetTrigger(Impact);

    public void UI_TaskButtonPressed() => PressWeddingButton("hub_taskList", HubStates.TaskList);

    public void UI_ComingSoonPressed() => PressWeddingButton("hub_comingsoon", HubStates.OutOfLevels);

    public void UI_NewCouplesButtonPressed()
    {
        if (!FSM_HubWorld.InMainMenu) return;
        UIButtonClickedEvent.Fire(this, "hubworld", "hub_newCouple");
        WeddingStory.ShowNewCouple().Forget(Name);
    }

    void PressWeddingButton(string buttonId, string state)
    {
        if (!FSM_HubWorld.CompletelyInMainMenu) return;
        UIButtonClickedEvent.Fire(this, "hubworld", buttonId);
        FSM_HubWorld.FSM.ChangeState(state);
    }

    void RefreshTaskButtons()
    {
        RefreshTaskButtonNotifier();
        SetUpTaskButtonSlider();
        SetTaskButtonEnabled(CalculateTaskButtonEnabled);
        SetNewCoupleButtonEnabled(CalculateNewCoupleButtonEnabled);
        SetComingSoonButtonEnabled(CalculateNewContentButtonEnabled);
        RefreshHub();
    }

    void FillTaskBar(float tasks)
    {
        taskButtonCompletionSlider.Value = TaskCount == 0 ? 0 : tasks / TaskCount;
    }
}
