namespace Lumavale.Match3;

/// <summary>Keeps play in a section until a goal is complete. The goal counts only while the section is in play.</summary>
public sealed class CompleteGoal_Condition : SectionProgressionCondition
{
    /// <summary>The place of the goal among the level's goals, from 1. Authored files name the goal by it.</summary>
    public int GoalNumber { get; set; }

    [NotAuthored]
    public Goal? Goal { get; set; }

    public override int SettingsHash => Goal?.SettingsHash ?? 0;

    public override void OnLevelStart(BoardController controller) => SetEnabled(false);

    public override void OnActivated(BoardController controller)
    {
        SetEnabled(true);
        Goal?.OnSectionStart(controller.BoardState);
    }

    public override void OnDeactivated(BoardController controller) => SetEnabled(false);

    public override bool CanProgress(BoardController controller) => Goal?.GoalCompete() ?? true;

    public override SectionProgressionCondition Clone(IReadOnlyDictionary<Goal, Goal> copies)
    {
        var copy = (CompleteGoal_Condition)base.Clone(copies);
        if (Goal != null) copy.Goal = copies.GetValueOrDefault(Goal);
        return copy;
    }

    public override void SerializeBinary(Stream stream, BinarySerializeData data) => throw new NotSupportedException(
        "CompleteGoal_Condition doesn't support binary serialization (no method of serializing reference to existing goal)");

    public override void DeserializeBinary(Stream stream, BinarySerializeData data) { }

    void SetEnabled(bool enabled)
    {
        if (Goal != null) Goal.Enabled = enabled;
    }
}
