using Lumavale.Match3;

namespace Lumavale.Tutorial;

/// <summary>An <see cref="OutlineTile_FtueStep"/> whose move is also shown by the board's own hint.</summary>
public sealed class HintTileOutline_FtueStep : OutlineTile_FtueStep
{
    protected override async Task Ask(CancellationToken token)
    {
        var (view, board) = Game;
        view.PreferredHintMove = new(HintMove.Type, positionA, positionB, (board.Tiles[positionA] as StandardColour_Tile)?.Colour);
        try { await base.Ask(token); }
        finally { view.PreferredHintMove = null; }
    }
}
