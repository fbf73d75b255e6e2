namespace Lumavale.Match3;

/// <summary>Sends an invitation for each hit while a goal still needs one.</summary>
public class Mailbox_TileArchetype : TileArchetype<Tile>
{
    public override bool HasSharedGoalDistance => true;

    public static bool CanTarget(Tile tile, BoardState board)
    {
        foreach (var goal in board.Goals)
            if (goal.TileRequired(tile, false)) return true;
        return false;
    }

    public static int GetTotalInvitesRemaining(BoardState board) =>
        FindTarget(board) is { } target ? target.TargetCount - target.CurrentCount : 0;

    /// <summary>The first target of any goal that counts invitations.</summary>
    static GoalTarget? FindTarget(BoardState board)
    {
        foreach (var goal in board.Goals)
            foreach (var target in goal.GetTargets())
                if (target.TargetObject.TargetArchetype is Mailbox_TileArchetype) return target;
        return null;
    }
}
