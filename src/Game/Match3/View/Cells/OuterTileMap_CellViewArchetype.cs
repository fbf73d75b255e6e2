using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// Draws the floor of the whole board, and its border in one of two ways: with pieces that fill the places around the floor and are turned and mirrored as
/// needed, or with <see cref="Frame"/>, whose pieces lie on the corners of the cells and are never turned, so that light can be painted into them.
/// </summary>
public abstract class OuterTileMap_CellViewArchetype<CellType, CellViewType> : BaseSingleTileMap_CellViewArchetype<CellType, CellViewType>
    where CellType : Cell where CellViewType : CellViewData, new()
{
    int cellZ;
    BoardState board = null!;

    /// <summary>The floor where x + y is even. Where it is odd, <see cref="CenterAlt"/> is shown.</summary>
    public Picture? Center { get; set; }

    public Picture? CenterAlt { get; set; }

    // ---- Border pieces before they are turned; the rules in BorderPiece say where the floor is then ----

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
    /// Fourteen pieces, for the corners where cells meet. A piece's index is the sum of the cells with floor, less 1: the upper left one counts 1, upper
    /// right 2, lower left 4, lower right 8.
    /// </summary>
    public Picture[] Frame { get; set; } = [];

    /// <summary>
    /// The frame's drawing order. It must be above everything that lies flat on the floor, because the frame also rounds the corners of such things.
    /// </summary>
    public int FrameOrder { get; set; }

    /// <summary>Draws the floor and its border once for each board, from the cells that are there at the time.</summary>
    protected override void OnCellViewInit(Cell cell, CellViewData cellView, BoardController boardController)
    {
        base.OnCellViewInit(cell, cellView, boardController);
        cellZ = cell.Position.Layer;
        board = boardController.BoardState;
        for (int x = -1; x <= board.Tiles.Width; x++)
        {
            for (int y = -1; y <= board.Tiles.Height; y++)
            {
                if (HasCell((x, y))) Tilemap.Set(x, -y, (x + y) % 2 == 0 ? Center : CenterAlt);
                else if (BorderPiece.Find((x, y), HasCell) is { } piece)
                    Tilemap.Set(x, -y, PictureOf(piece.Shape), TileMap.Turned(piece.Degrees, piece.Mirrored));
            }
        }
        if (Frame.Length > 0) DrawFrame();
    }

    protected bool HasCell(BoardPosition position) =>
        board.Tiles.Contains(position) && board.Cells[new CellPosition(position, cellZ)] is { CellArchetype.AllowTiles: true };

    Picture? PictureOf(BorderShape shape) => shape switch
    {
        BorderShape.Hole => Hole,
        BorderShape.HoleOneOpening => HoleOneOpening,
        BorderShape.InnerCornerOuterCorner => InnerCornerOuterCorner,
        BorderShape.InnerCorner => InnerCorner,
        BorderShape.EdgeTwoCorners => EdgeTwoCorners,
        BorderShape.EdgeOneCorner => EdgeOneCorner,
        BorderShape.FourOuterCorner => FourOuterCorner,
        BorderShape.ThreeOuterCorner => ThreeOuterCorner,
        BorderShape.TwoOuterCorner => TwoOuterCorner,
        BorderShape.TwoOuterCornerDiagonal => TwoOuterCornerDiagonal,
        BorderShape.OuterCorner => OuterCorner,
        BorderShape.FacingEdges => FacingEdges,
        _ => Edge,
    };

    void DrawFrame()
    {
        var frame = CreateTileMap(SortingLayer, FrameOrder);
        // This map lies half a cell to the left and down, so the middle of its cell (x, 1 - y) is the upper left corner of the floor's cell (x, y).
        frame.Object.LocalPosition -= new Vector2(.5f);
        for (int x = 0; x <= board.Tiles.Width; x++)
        {
            for (int y = 0; y <= board.Tiles.Height; y++)
            {
                int sum = (HasCell((x - 1, y - 1)) ? 1 : 0) + (HasCell((x, y - 1)) ? 2 : 0) + (HasCell((x - 1, y)) ? 4 : 0) + (HasCell((x, y)) ? 8 : 0);
                if (sum is > 0 and < 15) frame.Set(x, 1 - y, Frame[sum - 1]);
            }
        }
    }
}
