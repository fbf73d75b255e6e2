namespace Lumavale.LevelFlow;

// New pieces come in at the edge of the floor, and must not be seen before they pass it.
public sealed partial class GameSpecificMatch3Service
{
    /// <summary>Covers the places from which pieces fall onto the board: those side by side with one mask.</summary>
    void RegenerateSpriteMasks()
    {
        if (BoardController?.BoardState is not { } board || BoardUI == null || Service.TryGet<Match3EffectsService>() is not { } effects) return;
        effects.ReleaseAllSpriteMasks(false);
        var entries = BoardUI.ActiveCells
            .Where(cell => cell.Position.Layer == 0)
            .Select(cell => board.Positioning.GetNegativeTileFallDownPosition(cell.BoardPosition))
            .Where(position => !board.Positioning.CellExistsAtPosition(position))
            .Distinct().OrderBy(position => position.Y).ThenBy(position => position.X).ToArray();
        for (int start = 0, end; start < entries.Length; start = end)
        {
            for (end = start + 1; end < entries.Length && entries[end] == entries[end - 1] + new BoardPosition(1, 0);) end++;
            effects.SpawnFallTileSpriteMask(entries[start].X, entries[start].Y, end - start);
        }
    }
}
