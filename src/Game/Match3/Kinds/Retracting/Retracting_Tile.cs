namespace Lumavale.Match3;

/// <summary>Reaches out from its position in a straight line, and gives up the last cell of that line for each hit.</summary>
public abstract class Retracting_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, Direction direction, LevelTile entry)
    : Tile(kind, position, health, size, entry)
{
    public Direction Direction { get; } = direction;

    /// <summary>The length of the line at the start, without the tile's own position.</summary>
    public int CollectablesTotal { get; set; }

    public int CollectablesRemaining { get; set; }

    /// <summary>Number of hits that are not shown to the end yet.</summary>
    internal int OpenHits { get; set; }

    public override int SimaltaniousHomingTargets => CollectablesRemaining;

    /// <summary>The position this many steps along the line.</summary>
    public BoardPosition Along(int steps)
    {
        var step = DirectionUtils.GetDirectionVector(Direction);
        return Position + (step.X * steps, step.Y * steps);
    }

    public override Tile Clone(BoardState board)
    {
        var copy = (Retracting_Tile)base.Clone(board);
        copy.OpenHits = 0; // they are carried out on the original only
        return copy;
    }
}
