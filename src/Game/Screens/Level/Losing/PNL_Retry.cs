using Lumavale.LevelFlow;

namespace Lumavale.Screens.Level;

/// <summary>Shown when a level was given up: shows which goals were missed, and lets the player choose power-ups for the next try.</summary>
public sealed class PNL_Retry : PNL_BaseMatch3Panel
{
    readonly List<UI_M3_LevelFailed_GoalIcon> goalIcons = [];

    public required UILocLabelBase LevelLabel { get; set; }

    /// <summary>Copied for each target. It is switched off, and the copies get the same parent.</summary>
    public required UI_M3_LevelFailed_GoalIcon GoalIconTemplate { get; set; }

    public void UI_Retry()
    {
        if (PlayerData.Lives.HasLives) FSM_Match3.StartLevel();
        else FSM_Match3.Leave(); // the hub offers lives
    }

    public void UI_ExitLevel() => FSM_Match3.Leave();

    protected override void OnTurnOn()
    {
        base.OnTurnOn();
        LevelLabel.Set(CurrentLevelTitle);
        BindGoals();
        EventManager.Fire(this, new OnRetryOpened());
    }

    void BindGoals()
    {
        foreach (var icon in goalIcons) icon.Object.SetActive(false);
        foreach (var (index, target) in (Match3.BoardController?.Goals ?? []).SelectMany(goal => goal.GetTargets()).Index())
        {
            if (index == goalIcons.Count) goalIcons.Add(GoalIconTemplate.Object.Instantiate(GoalIconTemplate.Object.Parent).Get<UI_M3_LevelFailed_GoalIcon>()!);
            goalIcons[index].BindGoalIconContainer(target);
        }
    }
}
