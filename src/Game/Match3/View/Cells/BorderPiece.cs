namespace Lumavale.Match3.View;

/// <summary>The shapes of the border, which lies on the places beside the floor.</summary>
enum BorderShape
{
    Hole, HoleOneOpening, InnerCornerOuterCorner, InnerCorner, EdgeTwoCorners, EdgeOneCorner, FourOuterCorner, ThreeOuterCorner, TwoOuterCorner,
    TwoOuterCornerDiagonal, OuterCorner, FacingEdges, Edge,
}

/// <summary>A piece of the border: a shape that is first mirrored, and then turned counter-clockwise.</summary>
readonly record struct BorderPiece(BorderShape Shape, int Degrees, bool Mirrored)
{
    // One bit for each neighbour, counter-clockwise. A shift by two bits is a quarter turn.
    const int R = 1, UR = 2, U = 4, UL = 8, L = 16, DL = 32, D = 64, DR = 128, All = 255;

    static readonly (BoardPosition Step, int Bit)[] neighbours =
        [((1, 0), R), ((1, -1), UR), ((0, -1), U), ((-1, -1), UL), ((-1, 0), L), ((-1, 1), DL), ((0, 1), D), ((1, 1), DR)];

    // For each shape that is not turned: the neighbours that must have floor, and those that must have none. The first rule that fits in any turn wins.
    static readonly (BorderShape Shape, int Floor, int NoFloor, bool Mirrored)[] rules =
    [
        (BorderShape.Hole, L | R | U | D, 0, false),
        (BorderShape.HoleOneOpening, L | R | U, D, false),
        (BorderShape.InnerCornerOuterCorner, L | D | UR, 0, false),
        (BorderShape.InnerCorner, L | D, 0, false),
        (BorderShape.EdgeTwoCorners, D | UL | UR, U, false),
        (BorderShape.EdgeOneCorner, D | UL, U | L, false),
        (BorderShape.EdgeOneCorner, D | UR, U | R, true),
        (BorderShape.FourOuterCorner, UL | UR | DL | DR, U | D | L | R, false),
        (BorderShape.ThreeOuterCorner, DL | DR | UR, U | D | L | R, false),
        (BorderShape.TwoOuterCorner, DL | DR, U | D | L | R, false),
        (BorderShape.TwoOuterCornerDiagonal, UR | DL, All & ~(UR | DL), false),
        (BorderShape.OuterCorner, DL, L | D, false),
        (BorderShape.FacingEdges, U | D, 0, false),
        (BorderShape.Edge, D, L | R, false),
    ];

    /// <summary>Returns the piece for a place without floor; null far from any floor.</summary>
    public static BorderPiece? Find(BoardPosition place, Func<BoardPosition, bool> hasFloor)
    {
        int around = 0;
        foreach (var (step, bit) in neighbours)
            if (hasFloor(place + step)) around |= bit;
        foreach (var (shape, floor, noFloor, mirrored) in rules)
        {
            for (int turn = 0; turn < 4; turn++)
            {
                int turnedBack = ((around >> (2 * turn)) | (around << (8 - 2 * turn))) & All;
                if ((turnedBack & floor) == floor && (turnedBack & noFloor) == 0) return new(shape, 90 * turn, mirrored);
            }
        }
        return null;
    }
}
