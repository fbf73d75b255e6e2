namespace Lumavale.Match3;

/// <summary>A move as the search finds it and recordings keep it. A swap equals its reverse.</summary>
public readonly struct AIMove(AIMove.MoveType type, BoardPosition tileA, BoardPosition tileB = default, TileColour? matchColour = null)
    : IEquatable<AIMove>
{
    public enum MoveType { TapTile = 0, SwapTiles = 1 }

    public MoveType Type { get; } = type;

    public BoardPosition TileA { get; } = tileA;

    /// <summary>The position to which a swap moves the tile.</summary>
    public BoardPosition TileB { get; } = tileB;

    /// <summary>The colour of the first match that the swap makes; null for a move that needs no match.</summary>
    public TileColour? MatchColour { get; } = matchColour;

    public bool Equals(AIMove other)
    {
        if (Type != other.Type || MatchColour != other.MatchColour) return false;
        if (TileA == other.TileA && TileB == other.TileB) return true;
        return Type == MoveType.SwapTiles && TileA == other.TileB && TileB == other.TileA;
    }

    public override bool Equals(object? obj) => obj is AIMove other && Equals(other);

    public override int GetHashCode() => HashCode.Combine(Type, MatchColour, TileA.GetHashCode() ^ TileB.GetHashCode());

    public static bool operator ==(AIMove a, AIMove b) => a.Equals(b);

    public static bool operator !=(AIMove a, AIMove b) => !a.Equals(b);

    public override string ToString() => Type == MoveType.TapTile
        ? $"({TileA.X},{TileA.Y})"
        : $"({TileA.X},{TileA.Y})-({TileB.X},{TileB.Y})";
}
