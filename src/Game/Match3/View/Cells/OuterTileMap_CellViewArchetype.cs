using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// Draws the floor of the whole board, and its border in one of two ways: with pieces that fill the places around the floor and are turned and mirrored as
/// needed, or with <see cref="Frame"/>, whose pieces lie on the corners of the cells and are never turned, so that light can be painted into them.
/// </summary>
public abstract class OuterTileMap_CellViewArchetype<CellType, CellViewType> : BaseSingleTileMap_CellViewArchetype<CellType, CellViewType>
    where CellType : Cell where CellViewType : CellViewData, new()
{
    // Neighbours, counter-clockwise: two steps further is a quarter turn.
    const int R = 1, UR = 2, U = 4, UL = 8, L = 16, DL = 32, D = 64, DR = 128, All = 255;

    static readonly (BoardPosition Step, int Bit)[] neighbours =
        [((1, 0), R), ((1, -1), UR), ((0, -1), U), ((-1, -1), UL), ((-1, 0), L), ((-1, 1), DL), ((0, 1), D), ((1, 1), DR)];

    int cellZ;
    BoardState board = null!;

    /// <summary>The floor where x + y is even, and where it is odd.</summary>
    public Picture? Center { get; set; }

    public Picture? CenterAlt { get; set; }

    // ---- Border pieces, as they lie when the floor is below or, for two sides, to the left and below ----

    public Picture? OuterCorner { get; set; }
    public Picture? TwoOuterCorner { get; set; }
    public Picture? TwoOuterCornerDiagonal { get; set; }
    public Picture? ThreeOuterCorner { get; set; }
    public Picture? FourOuterCorner { get; set; }
    public Picture? InnerCorner { get; set; }
    public Picture? InnerCornerOuterCorner { get; set; }
    public Picture? Edge { get; set; }
    public Picture? FacingEdges { get; set; }
    public Picture? EdgeOneCorner { get; set; }
    public Picture? EdgeTwoCorners { get; set; }
    public Picture? Hole { get; set; }
    public Picture? HoleOneOpening { get; set; }

    /// <summary>
    /// Fourteen pieces. The first lies where only the cell to the upper left has floor; upper right counts 2, lower left 4, lower right 8.
    /// </summary>
    public Picture[] Frame { get; set; } = [];

    /// <summary>The first rule that fits a place wins, at the first quarter turn at which it does: what has floor around it, and what has none.</summary>
    (Picture? Piece, int Floor, int NoFloor, bool Mirrored)[] BorderRules =>
    [
        (Hole, L | R | U | D, 0, false),
        (HoleOneOpening, L | R | U, D, false),
        (InnerCornerOuterCorner, L | D | UR, 0, false),
        (InnerCorner, L | D, 0, false),
        (EdgeTwoCorners, D | UL | UR, U, false),
        (EdgeOneCorner, D | UL, U | L, false),
        (EdgeOneCorner, D | UR, U | R, true),
        (FourOuterCorner, UL | UR | DL | DR, U | D | L | R, false),
        (ThreeOuterCorner, DL | DR | UR, U | D | L | R, false),
        (TwoOuterCorner, DL | DR, U | D | L | R, false),
        (TwoOuterCornerDiagonal, UR | DL, All & ~(UR | DL), false),
        (OuterCorner, DL, L | D, false),
        (FacingEdges, U | D, 0, false),
        (Edge, D, L | R, false),
    ];

    /// <summary>Once for the board, from the cells that are there now.</summary>
    protected override void OnCellViewInit(Cell cell, CellViewData cellView, BoardController boardController)
    {
        base.OnCellViewInit(cell, cellView, boardController);
        (cellZ, board) = (cell.Position.Layer, boardController.BoardState);
        var rules = BorderRules;
        for (var x = -1; x <= board.Tiles.Width; x++)
        {
            for (var y = -1; y <= board.Tiles.Height; y++)
            {
                if (HasCell(x, y)) Tilemap.Set(x, -y, (x + y) % 2 == 0 ? Center : CenterAlt);
                else PlaceBorder(x, y, rules);
            }
        }
        if (Frame.Length > 0) DrawFrame();
    }

    protected bool HasCell(int x, int y) => board.Tiles.Contains((x, y)) && board.Cells[x, y, cellZ] is { CellArchetype.AllowTiles: true };

    void PlaceBorder(int x, int y, (Picture? Piece, int Floor, int NoFloor, bool Mirrored)[] rules)
    {
        var around = 0;
        foreach (var (step, bit) in neighbours)
            if (HasCell(x + step.X, y + step.Y)) around |= bit;
        if (around == 0) return;

        foreach (var (piece, floor, noFloor, mirrored) in rules)
        {
            for (var turn = 0; turn < 4; turn++)
            {
                // The place, turned back, against the rule as it is written.
                var turned = (around >> 2 * turn | around << 8 - 2 * turn) & All;
                if ((turned & floor) != floor || (turned & noFloor) != 0) continue;
                Tilemap.Set(x, -y, piece, TileMap.Turned(90 * turn, mirrored));
                return;
            }
        }
    }

    void DrawFrame()
    {
        var frame = CreateTileMap(SortingLayer, OrderInLayer + 1);
        frame.Object.LocalPosition -= new Vector2(.5f);
        for (var x = 0; x <= board.Tiles.Width; x++)
        {
            for (var y = 0; y <= board.Tiles.Height; y++)
            {
                var sum = (HasCell(x - 1, y - 1) ? 1 : 0) + (HasCell(x, y - 1) ? 2 : 0) + (HasCell(x - 1, y) ? 4 : 0) + (HasCell(x, y) ? 8 : 0);
                if (sum is > 0 and < 15) frame.Set(x, 1 - y, Frame[sum - 1]);
            }
        }
    }
}
