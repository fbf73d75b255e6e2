namespace Lumavale.Match3;

/// <summary>A piece of a ribbon. Where one breaks, the whole ribbon unravels.</summary>
public class Ribbon_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, int tileGroup, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    /// <summary>Pieces of one group that touch are one ribbon.</summary>
    public int TileGroup { get; } = tileGroup;

    /// <summary>All pieces of this ribbon, this one first.</summary>
    public List<BoardPosition> ConnectedTileGroupPositions { get; set; } = [];

    /// <summary>The neighbours in this ribbon that still stand.</summary>
    public Dictionary<ConnectedDirection, BoardPosition> DirectNeighbourTilePositions { get; set; } = [];

    /// <summary>The sides on which the piece had a neighbour while the ribbon was whole.</summary>
    public ConnectedDirection ConnectedDirections { get; set; }

    /// <summary>The side from which the unravelling has reached this piece.</summary>
    public ConnectedDirection DestroyedDirection { get; set; }

    public override bool IsDamageDisabled(BoardState board) => Health < 1;

    public void SetConnectedTilePositions(List<BoardPosition> connectedTilePositions, Dictionary<ConnectedDirection, BoardPosition> neighbourTilePositions)
    {
        ConnectedTileGroupPositions = connectedTilePositions;
        DirectNeighbourTilePositions = neighbourTilePositions;
        ConnectedDirections = neighbourTilePositions.Keys.Aggregate(ConnectedDirection.None, (sides, side) => sides | side);
    }

    /// <summary>Notes that the unravelling has arrived here, going in this direction, so that it does not turn back.</summary>
    public void FlagDestroyConnectingTile(ConnectedDirection direction)
    {
        DestroyedDirection = direction.Opposite();
        DirectNeighbourTilePositions.Remove(DestroyedDirection);
    }

    public override Tile Clone(BoardState board)
    {
        var copy = (Ribbon_Tile)base.Clone(board);
        copy.ConnectedTileGroupPositions = [.. ConnectedTileGroupPositions];
        copy.DirectNeighbourTilePositions = new(DirectNeighbourTilePositions);
        return copy;
    }
}
