using Lumavale.Match3;

namespace Lumavale.Tutorial;

/// <summary>Waits until the player has made one given swap; nothing else can be touched. If the board would refuse the swap, the step is left out.</summary>
public sealed class SwapOrMergeTiles_FTUEStep : M3ComplexTileFTUEStep
{
    public BoardPosition dragTileA, dragTileB;
    /// <summary>True to ask even for a swap that the board would refuse.</summary>
    public bool ignoreInvalidSwaps;

    public override string Description => $"{dragTileA} -> {dragTileB}";

    public override void AutoComplete() => SwapForPlayer(dragTileA, dragTileB);

    protected override async Task Run(CancellationToken token)
    {
        await WaitForRest(token);
        var (view, board) = Game;
        // The lit cell must be on the board, too, or the player would see only the dark.
        if (!board.Tiles.Contains(positionA) || (!new TileSwap(TileAt(dragTileA), TileAt(dragTileB)).IsValid(board) && !ignoreInvalidSwaps))
        {
            EngineLog.Error($"Merge was not valid for FTUE step: {Description}, skipping FTUE step");
            return;
        }
        view.SetRestrictedInputTiles([TileAt(dragTileA), TileAt(dragTileB)]);
        try
        {
            ShowDarkenator();
            await WaitForMove(token);
        }
        finally { view.ClearRestrictedInputTiles(); }
    }

    static Tile TileAt(BoardPosition cell) =>
        Game.Board.Tiles[cell] ?? throw new InvalidOperationException($"No tile at position {cell}, can't complete FTUE step in ftue: {CurrentFTUESection}");
}
