namespace Lumavale.Match3;

/// <summary>One kind of piece that a goal counts on one board.</summary>
public class GoalTarget(Goal goal, IGoalTargetObject targetObject, int targetCount, int hiddenTargetCount)
{
    public Goal Goal { get; } = goal;

    public IGoalTargetObject TargetObject { get; } = targetObject;

    public int TargetCount { get; private set; } = targetCount;

    /// <summary>One more piece was counted, a <see cref="Tile"/> or a <see cref="Cell"/>.</summary>
    public event Action<GoalTarget, object>? Counted;

    /// <summary>Pieces that will have to be cleared but are not on the board yet.</summary>
    public int HiddenTargetCount { get; internal set; } = hiddenTargetCount;

    /// <summary>Cleared so far; may pass <see cref="TargetCount"/>.</summary>
    public int CurrentCount { get; set; }

    public bool TargetAccomplished => CurrentCount >= TargetCount && HiddenTargetCount == 0;

    /// <summary>Pieces still to be cleared, with those that are not on the board yet.</summary>
    public int MissingCount => Math.Max(0, TargetCount + HiddenTargetCount - CurrentCount);

    /// <summary>The work left on the board for this target.</summary>
    public virtual int GetGoalDistance(BoardState board) => MissingCount;

    public void Count(object piece)
    {
        CurrentCount++;
        Counted?.Invoke(this, piece);
    }

    /// <summary>More pieces are wanted; with <paramref name="removeFromHiddenCount"/> they were among the hidden ones.</summary>
    public void AddToTargetCount(int amount, bool removeFromHiddenCount)
    {
        TargetCount += amount;
        if (removeFromHiddenCount) HiddenTargetCount = Math.Max(0, HiddenTargetCount - amount);
    }

    /// <summary>So many pieces are no longer hidden; of them, <paramref name="appeared"/> have come to the board and the others never will.</summary>
    public void Reveal(int hidden, int appeared) => (TargetCount, HiddenTargetCount) = (TargetCount + appeared, Math.Max(0, HiddenTargetCount - hidden));
}
