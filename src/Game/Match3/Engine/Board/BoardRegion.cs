namespace Lumavale.Match3;

/// <summary>A set of board positions: those that a spawner feeds. Call <see cref="Initialize"/> after a change.</summary>
public sealed class BoardRegion
{
    /// <summary>As authored; <see cref="Offset"/> is added to each to give a board position.</summary>
    public BoardPosition[] Points { get; set; } = [];

    public BoardPosition Offset { get; set; }

    public int PointCount => Points.Length;

    public void Initialize() => throw new NotImplementedException();

    public bool ContainsPoint(BoardPosition point) => GetPointID(point) >= 0;

    /// <summary>The index of the point at a board position, or -1.</summary>
    public int GetPointID(BoardPosition point) => throw new NotImplementedException();

    /// <summary>Shares the points.</summary>
    public BoardRegion Clone() => (BoardRegion)MemberwiseClone();

    public override string ToString() => Points.Length == 0 ? "()" : string.Join(", ", Points);
}
