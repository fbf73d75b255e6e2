namespace Lumavale.Match3;

/// <summary>One kind of piece that a goal counts on one board.</summary>
public class GoalTarget(Goal goal, IGoalTargetObject targetObject, int targetCount, int hiddenTargetCount)
{
    public Goal Goal { get; } = goal;

    public IGoalTargetObject TargetObject { get; } = targetObject;

    public int TargetCount { get; private set; } = targetCount;

    /// <summary>Raised when one more piece was counted; passes the <see cref="Tile"/> or <see cref="Cell"/>.</summary>
    public event Action<GoalTarget, object>? Counted;

    /// <summary>Number of pieces that will have to be cleared but are not on the board yet.</summary>
    public int HiddenTargetCount { get; internal set; } = hiddenTargetCount;

    /// <summary>Number of pieces cleared so far; it may pass <see cref="TargetCount"/>.</summary>
    public int CurrentCount { get; set; }

    public bool TargetAccomplished => CurrentCount >= TargetCount && HiddenTargetCount == 0;

    /// <summary>Number of pieces still to be cleared, with those that are not on the board yet.</summary>
    public int MissingCount => Math.Max(0, TargetCount + HiddenTargetCount - CurrentCount);

    /// <summary>The work left on the board for this target.</summary>
    public virtual int GetGoalDistance(BoardState board) => MissingCount;

    public void Count(object piece)
    {
        CurrentCount++;
        Counted?.Invoke(this, piece);
    }

    /// <summary>Asks for more pieces. With <paramref name="removeFromHiddenCount"/> they were among the hidden ones.</summary>
    public void AddToTargetCount(int amount, bool removeFromHiddenCount)
    {
        TargetCount += amount;
        if (removeFromHiddenCount) HiddenTargetCount = Math.Max(0, HiddenTargetCount - amount);
    }

    /// <summary>
    /// Takes <paramref name="hidden"/> pieces out of the hidden ones. <paramref name="appeared"/> of them have come to the board; the others never will.
    /// </summary>
    public void Reveal(int hidden, int appeared)
    {
        TargetCount += appeared;
        HiddenTargetCount = Math.Max(0, HiddenTargetCount - hidden);
    }
}
