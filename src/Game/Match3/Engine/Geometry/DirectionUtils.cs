namespace Lumavale.Match3;

/// <summary>
/// Unit steps and turns of the four directions. Every search among neighbours follows the order of <see cref="Directions"/>, which so decides between equal
/// neighbours.
/// </summary>
public static class DirectionUtils
{
    static readonly Direction[] directions = [Direction.Up, Direction.Down, Direction.Left, Direction.Right];
    static readonly BoardPosition[] directionVectors = [new(0, -1), new(0, 1), new(-1, 0), new(1, 0)];
    static readonly Direction[] oppositeDirections = [Direction.Down, Direction.Up, Direction.Right, Direction.Left];
    static readonly float[] directionRotations = [90, 270, 180, 0];

    public static ReadOnlySpan<Direction> Directions => directions;

    public static ReadOnlySpan<BoardPosition> DirectionVectors => directionVectors;

    public static BoardPosition GetDirectionVector(Direction direction) => directionVectors[(int)direction];

    /// <summary>The position one step from the origin in that direction.</summary>
    public static BoardPosition AddDirection(BoardPosition origin, Direction direction) => origin + directionVectors[(int)direction];

    public static Direction OppositeDirection(Direction direction) => oppositeDirections[(int)direction];

    /// <summary>Degrees, counter-clockwise on the screen; 0 is to the right.</summary>
    public static float DirectionToRotation(Direction direction) => directionRotations[(int)direction];

    /// <summary>The direction of a unit step; Down for any other vector.</summary>
    public static Direction VectorToDirection(BoardPosition vector)
    {
        foreach (var direction in directions)
            if (directionVectors[(int)direction] == vector) return direction;
        return Direction.Down;
    }

    /// <summary>Writes where a tile may fall from the origin: straight ahead, then both diagonal positions.</summary>
    public static void GetFallPositions(BoardPosition origin, Direction gravityDirection, Span<BoardPosition> fallPositions)
    {
        if (fallPositions.Length < 3) throw new InvalidOperationException("_fallPositions must have a length of at least 3");
        BoardPosition side = gravityDirection switch
        {
            Direction.Up or Direction.Down => new(1, 0),
            Direction.Left or Direction.Right => new(0, 1),
            _ => throw new ArgumentOutOfRangeException(nameof(gravityDirection)),
        };
        var straight = AddDirection(origin, gravityDirection);
        fallPositions[0] = straight;
        fallPositions[1] = straight - side;
        fallPositions[2] = straight + side;
    }
}
