using System.Numerics;
using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.Screens.Level;

/// <summary>The goals of the running level, with an icon for each target. Collected pieces fly to these icons.</summary>
public sealed class UIGoalList : Component, IGoalUI
{
    readonly Dictionary<GoalTarget, UIGoalIcon> icons = [];

    /// <summary>Copied for each target. It is switched off, and the copies get the same parent.</summary>
    public required UIGoalIcon Template { get; set; }

    /// <summary>Parent of all icons after the first two. When it is null, all icons stand in one row.</summary>
    public SceneObject? BottomLayoutGroup { get; set; }

    /// <summary>Moves that are added or taken away fly to this object.</summary>
    public SceneObject? TurnCount { get; set; }

    public bool AllGoalsShownCompleted => GetTotalRemainingDisplayedCount() == 0;

    public int GetTotalRemainingDisplayedCount()
    {
        int remaining = 0;
        foreach (var (target, icon) in icons) remaining += target.TargetCount - icon.DisplayedCount;
        return remaining;
    }

    public void BindGoals(BoardController board, ViewLibrary library, bool onlyMissing = false)
    {
        foreach (var icon in icons.Values) icon.Object.Destroy();
        icons.Clear();
        foreach (var target in board.Goals.SelectMany(goal => goal.GetTargets()))
        {
            if (onlyMissing && target.TargetAccomplished) continue;
            var row = icons.Count >= 2 && BottomLayoutGroup != null ? BottomLayoutGroup : Template.Object.Parent;
            var icon = Template.Object.Instantiate(row).Get<UIGoalIcon>()!;
            icons[target] = icon;
            icon.SetGoalTarget(target, library.GetGoalIcon(target.TargetObject));
        }
        UpdateVisibleGoals();
    }

    public void SetDisplayCount(GoalTarget target, int count)
    {
        if (icons.TryGetValue(target, out var icon)) icon.OverrideCount(count);
    }

    public Vector2 GetGoalTargetPosition(GoalTarget target) => icons.TryGetValue(target, out var icon) ? icon.GetGoalIconPosition() : default;

    public Vector2 GetTurnTargetPosition() => TurnCount?.Position ?? default;

    public void IncrementGoal(GoalTarget target)
    {
        if (!icons.TryGetValue(target, out var icon)) return;
        icon.IncrementCount();
        if (target.TargetObject.CollectedEvent is { Length: > 0 } collected) EventManager.Fire(collected, this);
    }

    public int IncrementGoalCount(GoalTarget target) => icons.TryGetValue(target, out var icon) ? icon.IncrementCountInternal() : 0;

    public void RefreshTargetCount(GoalTarget target)
    {
        if (icons.TryGetValue(target, out var icon)) icon.RefreshCountUI();
    }

    public void UpdateVisibleGoals()
    {
        foreach (var (target, icon) in icons) icon.Object.SetActive(target.Goal.Enabled);
    }

    public int GetDisplayedCount(GoalTarget target) => icons.TryGetValue(target, out var icon) ? icon.DisplayedCount : 0;

    protected override void OnEnable() => EventManager.Listen<GoalTargetChangedEvent>(OnTargetChanged);

    protected override void OnDisable() => EventManager.RemoveListener<GoalTargetChangedEvent>(OnTargetChanged);

    void OnTargetChanged(object sender, GoalTargetChangedEvent changed) => RefreshTargetCount(changed.Target);
}
