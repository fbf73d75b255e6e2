namespace Lumavale.Match3;

/// <summary>
/// Falls and is collected like a dove. After each move it also changes places with the piece above, unless something below it moves or breaks. On the
/// screen it hesitates first; the player need not wait for that.
/// </summary>
public class Butterfly_TileArchetype : GravityCollectible_TileArchetype
{
    static readonly BoardPosition up = new(0, -1);

    /// <summary>Seconds before a butterfly climbs.</summary>
    public float PreMoveDelay { get; set; } = 1;

    /// <summary>Moves the highest butterflies first, so that those below can follow.</summary>
    public override void OnBoardTick(BoardState board)
    {
        for (int y = 0; y < board.Tiles.Height; y++)
        {
            for (int x = 0; x < board.Tiles.Width; x++)
            {
                if (board.Tiles[x, y] is not Butterfly_Tile butterfly) continue;
                PlanClimb(butterfly, board);
                TryMoveTile(butterfly, board);
            }
        }
    }

    protected override void OnTileSwapped(Tile tile, Tile? other, BoardState board)
    {
        if (tile is Butterfly_Tile butterfly) butterfly.WasSwappedVertically = other?.Position.X == tile.Position.X;
    }

    protected override void OnTileTurnImmediate(Tile tile, BoardState board)
    {
        if (tile is not Butterfly_Tile butterfly) return;
        bool staysThisTurn = butterfly.WasSwappedVertically;
        butterfly.WasSwappedVertically = false;
        butterfly.TargetSwapPosition = null;
        if (staysThisTurn) return;

        var target = tile.Position + up;
        // A butterfly climbs into ivy, but into no other lock.
        if (board.Positioning.AnyCellHasTag(target, CellTag.Lock, out var holder) && holder.CellArchetype is not Ivy_CellArchetype) return;
        if (!board.Positioning.TryGetTileAtPosition(target, out var above) || above.TileArchetype.SwapType == TileSwapType.Fixed) return;
        butterfly.TargetSwapPosition = target;
        board.ForceBoardTickBeforeRest();
    }

    void PlanClimb(Butterfly_Tile butterfly, BoardState board)
    {
        if (butterfly.TargetSwapPosition is not { } target || board.GetCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag) != 0) return;
        if (board.Tiles[target] is not ({ State: TileState.AtRest, Frozen: false } above and not Butterfly_Tile)) return;
        butterfly.TargetSwapPosition = null;
        if (butterfly.Position + up == target) butterfly.Climb = (butterfly.Position, above.TileId, board.Animates ? Time.Now + PreMoveDelay : 0);
    }

    static void TryMoveTile(Butterfly_Tile butterfly, BoardState board)
    {
        if (butterfly.Climb is not { } climb || (board.Animates && Time.Now < climb.Time)) return;
        butterfly.Climb = null;
        // The player may have moved the butterfly or the piece meanwhile.
        if (butterfly.Position != climb.From || board.Tiles[climb.From + up] is not { } above || above.TileId != climb.PartnerId) return;
        if (!StandsStill(butterfly) || !StandsStill(above) || board.Positioning.IsWallAtDirection(climb.From, Direction.Up)) return;
        if (board.IsInPlay(above.Position) && StandsFirm(butterfly, board)) board.Start(SwapTiles(butterfly, above, board));

        static bool StandsStill(Tile tile) =>
            tile is { State: TileState.AtRest, Frozen: false, Animating: false, TileArchetype.SwapType: not TileSwapType.Fixed };
    }

    /// <summary>True when no tile below the butterfly moves or is about to be destroyed. Looks down to the first gap, immovable obstacle or lock.</summary>
    static bool StandsFirm(Tile butterfly, BoardState board)
    {
        for (var position = butterfly.Position - up; board.Positioning.TryGetTileAtPosition(position, out var tile); position -= up)
        {
            if (tile.State != TileState.AtRest || (tile.Health <= 1 && board.HomingPositionReserved(position, out _))) return false;
            if (tile.TileArchetype.HasTag(TileTag.Obstacle) && !tile.CanFall) break;
            if (board.Positioning.TryGetTopLayerCellAtPosition(position, out var cover) && cover.CellArchetype.HasTag(CellTag.Lock)) break;
        }
        return true;
    }

    static async Task SwapTiles(Tile butterfly, Tile above, BoardState board)
    {
        above.Hold(butterfly, TileHold.Frozen);
        try
        {
            butterfly.RunAnimation(new(BoardAnimations.TileShiftPosition, butterfly, TargetPos: above.Position), null, board);
            var sinking = above.RunAnimationAsync(new(BoardAnimations.TileShiftPosition, above, TargetPos: butterfly.Position), null, board);
            board.Positioning.ForceSwapTiles(new(butterfly, above), triggerOnSwapCallback: false);
            await sinking;
        }
        finally
        {
            above.Release(butterfly);
            butterfly.FallDirty = true;
            above.FallDirty = true;
            board.ForceBoardTickBeforeRest();
        }
    }
}
