using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>
/// Plays moves on a board and holds it to its promises: it comes to rest, loses no piece and doubles none, and accepts every move that it
/// calls possible. Whatever it breaks is an error that tells what happened.
/// </summary>
public sealed class BoardWatch
{
    const int MostTicks = 2_000;

    readonly BoardController controller;
    readonly Action? afterTick;
    readonly HashSet<Tile> pieces = [];

    /// <param name="afterTick">Goes on with a view that takes its time.</param>
    public BoardWatch(BoardController controller, Action? afterTick = null)
    {
        (this.controller, this.afterTick) = (controller, afterTick);
        Board.TileDestroyed += tile => Require(pieces.Remove(tile), $"{tile} was cleared twice");
        pieces.UnionWith(Board.AllTiles);
    }

    BoardState Board => controller.BoardState;

    /// <summary>Makes one of the possible moves; false when there is none, even after a shuffle.</summary>
    public bool MoveByChance(RandomStream chance)
    {
        if (!Board.Moves.IsMovePossible() && !Board.Moves.ShuffleUntilPossibleMove(true)) return false;
        var moves = Match3AI.FindAllPossibleMoves(controller);
        Require(moves.Count > 0, "The board says that a move is possible, and the search finds none");
        Move(moves[chance.NextInt(moves.Count)]);
        return true;
    }

    public void Move(AIMove move)
    {
        var (tile, other) = (Board.Tiles[move.TileA]!, Board.Tiles[move.TileB]);
        if (move.Type == AIMove.MoveType.TapTile) controller.TapTile(tile);
        else Require(controller.SwapTiles(other != null ? new(tile, other) : new(tile, move.TileB)), $"The board refused {move}");
        Settle();
    }

    /// <summary>Lets the board come to rest and counts its pieces.</summary>
    public void Settle()
    {
        for (var tick = 0; tick == 0 || !Board.AtRest; tick++)
        {
            Require(tick < MostTicks, $"No rest after {MostTicks} ticks: {Board.GetLayoutString(false)}");
            pieces.UnionWith(Board.AllTiles); // a move can make some and use them up at once
            controller.UpdateBoard();
            afterTick?.Invoke();
            pieces.UnionWith(Board.AllTiles);
        }
        Require(!Board.TilesCanFall && !Board.Spawning.CanSpawnNewTiles(), $"It rests although something can fall or come in: {Board.GetLayoutString(false)}");
        pieces.RemoveWhere(tile => tile.Removed);
        var (found, gravityTurns) = (new HashSet<Tile>(), Board.Positioning.HasNonStandardGravityCells() || Board.AllCells.Any(cell => cell is Portal_Cell));
        for (var slot = 0; slot < Board.Tiles.Slots.Length; slot++)
        {
            if (Board.Tiles.Slots[slot] is not { } tile) continue;
            Require(Covers(tile, Board.Tiles.PositionOf(slot)), $"{tile} also stands at {Board.Tiles.PositionOf(slot)}");
            found.Add(tile);
            Require(Board.Positioning.CellExistsAtPosition(tile.Position), $"{tile} stands on nothing");
            Require(gravityTurns || !Floats(tile), $"{tile} floats: {Board.GetLayoutString(false)}");
        }
        Require(found.SetEquals(pieces), $"{pieces.Count - found.Count} pieces are lost");
    }

    bool Floats(Tile tile)
    {
        var below = tile.Position + (0, 1);
        return tile.CanFall && Board.Positioning.CellCanAcceptTile(below) && !Board.Positioning.TryGetTileAtPosition(below, out _)
            && !Board.Positioning.IsWallAtDirection(tile.Position, Direction.Down);
    }

    static bool Covers(Tile tile, BoardPosition position)
    {
        foreach (var covered in tile.Covered)
            if (covered == position) return true;
        return false;
    }

    static void Require(bool holds, string otherwise)
    {
        if (!holds) throw new InvalidOperationException(otherwise);
    }
}
