namespace Lumavale.Match3;

/// <summary>A goal that counts only while its section is in play, and ends it.</summary>
public sealed class CompleteGoal_Condition : SectionProgressionCondition
{
    /// <summary>Which of the level's goals it is, from 1; authored files name it so.</summary>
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
