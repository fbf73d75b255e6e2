namespace Lumavale.Match3.View;

// Showing a possible move to a player who hesitates.
public sealed partial class BoardUI
{
    /// <summary>The move that a tutorial wants to see; null for the best one.</summary>
    public AIMove? PreferredHintMove { get; set; }

    /// <summary>A tap on the first tile that the player may touch; null when all may be touched.</summary>
    AIMove? RestrictedTilesHint => restrictedInputTiles.Count == 0 ? null : new(AIMove.MoveType.TapTile, restrictedInputTiles[0].Position);

    void ShowHint(AIMove move)
    {
        if (!Board.Positioning.TryGetTileAtPosition(move.TileA, out var tile)) return;
        var target = move.Type == AIMove.MoveType.SwapTiles ? move.TileB : move.TileA;
        // The hint moves the piece that completes the match. That may be the other piece of the swap.
        if (move.MatchColour is { } colour && (tile as IMatchableTile)?.Colour != colour)
        {
            Board.Positioning.TryGetTileAtPosition(move.TileB, out tile);
            target = move.TileA;
        }
        if (tileViews.TryFind(tile, out var view))
        {
            view.ViewArchetype.OnHint(view.Piece, view.ViewData, target, boardController, ViewLibrary.AnimationSettings);
            ShowHintGroup(move, view.Piece);
        }
        Service.TryGet<Match3EffectsService>()?.ShowHint(move);
        EventManager.Fire("TileHint", this);
        EventManager.Fire(this, new TileHintEvent());
    }

    /// <summary>Ends the hint. The player or the board has acted, so the move may not exist any more.</summary>
    void EndHint()
    {
        Service.TryGet<Match3EffectsService>()?.HideHint();
        for (int i = 0; i < tileViews.Count; i++) (tileViews[i].ViewData as TweenTransform_TileViewData)?.LerpAnimationCancellationSource?.Cancel();
    }

    /// <summary>Plays the move on a copy of the board, to see which pieces it matches.</summary>
    void ShowHintGroup(AIMove move, Tile hintedTile)
    {
        var copy = boardController.Clone();
        TileMatch? firstMatch = null;
        copy.BoardState.Matches.OnMatch += match => firstMatch ??= match;
        Match3AI.PerformAIMove(copy, move, updateTicks: 1);
        if (firstMatch == null) return;

        foreach (var matched in firstMatch.Tiles)
        {
            if (matched.TileArchetype != hintedTile.TileArchetype) continue;
            if (!tileViews.TryFind(Board.GetTileFromTileId(matched.TileId), out var view))
            {
                EngineLog.Error("Hint group trying to activate on tile view that doesn't exist!");
                continue;
            }
            if (view.ViewData is not SceneObject_TileViewData { SceneObject: not null }) return;
            view.ViewArchetype.OnHintGroup(view.Piece, view.ViewData, ViewLibrary.AnimationSettings);
        }
    }
}
