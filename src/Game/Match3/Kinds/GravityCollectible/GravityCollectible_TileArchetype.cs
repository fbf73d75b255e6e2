using Lumavale.Match3.View;

namespace Lumavale.Match3;

/// <summary>Falls with the tiles and is collected at the end of its way, unless a wall holds it there. The player clears that way.</summary>
public class GravityCollectible_TileArchetype : TileArchetype<Tile>, IEffectArchetype
{
    /// <summary>Number of steps after which the way down must run in a circle.</summary>
    const int MostFallSteps = 999;

    public IReadOnlyList<Match3PFXType> RequiredPFXTypes { get; } = [Match3PFXType.DoveFeathers, Match3PFXType.DoveFeathersNoPerch];

    protected override void OnTileTick(Tile tile, BoardState board) => CheckTileBottomOfBoard(tile, board);

    /// <summary>Number of cells that the tile has still to fall.</summary>
    protected override int GetTileGoalDistance(Tile tile, BoardState board, int requiredCount)
    {
        var position = tile.Position;
        for (int steps = 0; steps < MostFallSteps; steps++)
        {
            if (board.Positioning.GetCellAtPosition(position) is not { } ground) return steps;
            position = ground.CellArchetype.GetFallPosition(ground, board);
            if (!LetsTilesIn(position, board)) return steps;
        }
        throw new InvalidOperationException($"Unable to determine tile ({tile.Position}) goal distance, exceeded max iterations");
    }

    protected override int GetTileHealthPriority(Tile tile, BoardState board) =>
        base.GetTileHealthPriority(tile, board) + GetTileGoalDistance(tile, board, 0);

    /// <summary>Adds the tile's own lock, and all that stands in its way down.</summary>
    protected override void GetTileGoalDestroyPositions(Tile tile, BoardState board, List<GoalDestroyInfo> positions)
    {
        if (board.Positioning.AnyCellHasTag(tile.Position, CellTag.Lock)) positions.Add(new(tile.Position, Priority: 1));
        var walkedPositions = new HashSet<BoardPosition> { tile.Position };
        var next = FindNextStep(tile.Position, board);
        while (next is { } position && walkedPositions.Add(position))
        {
            var other = board.Tiles[position];
            bool isInTheWay = other is { State: TileState.AtRest } || board.Positioning.AnyCellHasTag(position, CellTag.Blocker);
            if (isInTheWay && other?.TileArchetype != this) positions.Add(new(position, Priority: 0));
            next = FindNextStep(position, board);
        }
    }

    protected void CheckTileBottomOfBoard(Tile tile, BoardState board)
    {
        if (board.FirstTick || tile.Frozen || tile.State == TileState.Destroyed) return;
        if (board.Positioning.GetCellAtPosition(tile.Position, mustHoldTiles: true) is not { } cell) return;
        var below = cell.CellArchetype.GetFallPosition(cell, board);
        if (LetsTilesIn(below, board) || board.Positioning.IsWallBetweenPositions(tile.Position, below)) return;
        tile.DestroyTile(board);
        board.Fire("EvidenceCollected", this); // the "evidence" is the tile
        board.Fire(this, new Au_Match3TileBaseEvent(Au_TileTypes.GravityCollectable, Au_TileAction.Collected));
    }

    // Where the floor ends, the tile is collected, but the search for what is in its way goes on past the edge, into a column that begins there.
    static BoardPosition? FindNextStep(BoardPosition position, BoardState board)
    {
        var positioning = board.Positioning;
        if (positioning.GetCellAtPosition(position) is not { } ground) return null;
        var below = ground.CellArchetype.GetFallPosition(ground, board);
        if (LetsTilesIn(below, board)) return below;
        if (!positioning.IsInsideBoard(below) || ground.Gravity != Direction.Down) return null;
        return SlideTo(below + (1, 0)) ?? SlideTo(below - (1, 0));

        BoardPosition? SlideTo(BoardPosition beside)
        {
            if (!LetsTilesIn(beside, board) || positioning.IsWallBetweenPositions(below, beside)) return null;
            var above = beside - (0, 1);
            bool columnBegins = positioning.IsInsideBoard(above) && positioning.GetCellAtPosition(above, mustHoldTiles: true) == null;
            return columnBegins ? beside : null;
        }
    }

    static bool LetsTilesIn(BoardPosition position, BoardState board) =>
        board.Positioning.GetCellAtPosition(position, mustHoldTiles: true, allowFallTiles: true) != null;
}
