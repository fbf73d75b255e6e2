namespace Lumavale.Match3;

/// <summary>Sends an invitation for each hit while a goal still needs one.</summary>
public class Mailbox_TileArchetype : TileArchetype<Tile>
{
    public override bool HasSharedGoalDistance => true;

    public static bool CanTarget(Tile tile, BoardState board) => throw new NotImplementedException();

    public static int GetTotalInvitesRemaining(BoardState board) => throw new NotImplementedException();
}
