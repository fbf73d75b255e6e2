using Lumavale.Match3;

namespace Lumavale.Tutorial;

/// <summary>
/// Shows a move, which the board's own hint repeats: a swap from the first cell to the second, or a tap where both are the same. Any move ends it.
/// On a board that doesn't allow this one it is skipped, since no other might be lit.
/// </summary>
public sealed class HintTileOutline_FtueStep : OutlineTile_FtueStep
{
    public AIMove HintMove => new(positionA == positionB ? AIMove.MoveType.TapTile : AIMove.MoveType.SwapTiles, positionA, positionB);

    public bool IsPossibleOn(BoardController board) =>
        Match3AI.FindAllPossibleMoves(board).Any(move => move.Type == AIMove.MoveType.TapTile
            ? move.TileA == positionA
            : (move.TileA, move.TileB) == (positionA, positionB) || (move.TileA, move.TileB) == (positionB, positionA));

    protected override async Task Run(CancellationToken token)
    {
        await WaitForRest(token);
        var (view, board) = Game;
        if (!IsPossibleOn(Service.Get<IMatch3Service>().BoardController!))
        {
            EngineLog.Warning($"The board doesn't allow the move of {CurrentFTUESection}, skipping FTUE step");
            return;
        }
        view.PreferredHintMove = new(HintMove.Type, positionA, positionB, (board.Tiles[positionA] as StandardColour_Tile)?.Colour);
        try { await base.Run(token); }
        finally { view.PreferredHintMove = null; }
    }
}
