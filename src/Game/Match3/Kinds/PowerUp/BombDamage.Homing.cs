namespace Lumavale.Match3;

// Homing flyers: their flight and their landing. Where they aim is found by HomingTargetSearch.
public static partial class BombDamage
{
    /// <summary>The landing of a flyer that carries nothing.</summary>
    public static readonly OnHomingBombDamage HitOnce = static (board, position, _) => board.Damage(position, 1, position);

    /// <summary>
    /// One flight, from the power-up to its landing. It also hits what stands around the start; flyers that share <paramref name="damagedPositions"/> do so
    /// once between them.
    /// </summary>
    /// <param name="damageProfile">Tells which positions the landing hits. The flyer lands where that helps most.</param>
    public static async Task DamageHoming(
        Bomb_Tile bombTile,
        BoardState board,
        bool spawnNewFlyout,
        int flyoutIndex,
        OnHomingBombDamage onDamage,
        DamageProfile? damageProfile,
        HashSet<BoardPosition>? damagedPositions)
    {
        bombTile.HomingDamageProfile = damageProfile;
        bombTile.DestroyTile(board);
        board.Positioning.AnyCellHasTag(bombTile.Position, CellTag.DamageSpreadable, out var spreadableCell);
        HitAround(bombTile, board, spreadableCell, damagedPositions ?? []);

        var targets = bombTile.HomingTargets ??= [];
        while (targets.Count <= flyoutIndex) targets.Add(null);
        targets[flyoutIndex] = Reserve(GetHomingBombTarget(bombTile, null, damageProfile, board), board);
        try
        {
            // This asks the view and not the tile, because the tile leaves the board meanwhile.
            await board.Animation.BoardView.RunAnimation(
                new(
                    spawnNewFlyout ? PowerUpAnimations.HomingBombNewFlyout : PowerUpAnimations.HomingBomb,
                    bombTile,
                    targets[flyoutIndex]!.TargetTile,
                    targets[flyoutIndex]!.TargetPos,
                    Data: new BombEventData_Homing(flyoutIndex)),
                returnTask: true);
            // The flyer may have been aimed anew on its way.
            var landing = targets[flyoutIndex]!.TargetTile?.Position ?? targets[flyoutIndex]!.TargetPos;
            onDamage(board, landing, spreadableCell);
            if (spreadableCell != null) SpawnSpreadable(spreadableCell, landing, board);
        }
        finally
        {
            LetGo(targets[flyoutIndex]!, board);
        }
        board.Fire(bombTile, new HomingBombLandedEvent());
    }

    /// <summary>Where a flyer should go now; the current target if it still stands.</summary>
    public static HomingTarget GetHomingBombTarget(
        Bomb_Tile bombTile, HomingTarget? currentTarget, DamageProfile? damageProfile, BoardState board) =>
        new HomingTargetSearch(bombTile, board).Find(currentTarget, damageProfile);

    /// <summary>Aims a flyer in the air anew; a view asks for it during the flight.</summary>
    public static HomingTarget? UpdateHomingBombTarget(Bomb_Tile bombTile, int homingBombIndex, BoardState board)
    {
        var targets = bombTile.HomingTargets;
        if (targets == null || homingBombIndex >= targets.Count) return null;
        if (targets[homingBombIndex] is not { } current) return null;
        var target = GetHomingBombTarget(bombTile, current, bombTile.HomingDamageProfile, board);
        if (target.Equals(current)) return current;
        LetGo(current, board);
        targets[homingBombIndex] = Reserve(target, board);
        return target;
    }

    /// <summary>Number of flyers that can aim at the tile at the same time.</summary>
    public static int GetTotalTileSimaltaniousTargets(Tile tile, BoardState board) => (tile, tile.TileArchetype) switch
    {
        (MixingPot_Tile pot, MixingPot_TileArchetype) => Math.Max(0, MixingPot_TileArchetype.HeartSpawnsRemaining(board, pot.SpawnColour)),
        (_, PicnicBasket_TileArchetype basket) => Math.Max(0, basket.CakeSpawnsRemaining(board)),
        (_, Mailbox_TileArchetype) => Mailbox_TileArchetype.CanTarget(tile, board) && !HasFreerMailbox(tile, board)
            ? Mailbox_TileArchetype.GetTotalInvitesRemaining(board)
            : 0,
        _ => tile.SimaltaniousHomingTargets,
    };

    public static bool TileIsRequiredForGoal(Tile tile, BoardState board)
    {
        foreach (var goal in board.Goals)
            if (goal.GetTarget(tile) is { TargetAccomplished: false }) return true;
        return false;
    }

    public static bool PositionHasCurtain(BoardState board, BoardPosition position) => AnyCellIs<Curtain_CellArchetype>(board, position);

    /// <summary>True when a soda bottle will hit the position as it bursts.</summary>
    public static bool PositionIsInWayOfSodaBottle(BoardState board, BoardPosition position)
    {
        foreach (var tile in board.TilesInPlay)
        {
            if (tile is SodaBottle_Tile bottle && PositionIsInWayOfSodaBottle(board, position, bottle) && !PositionHasCurtain(board, tile.Position))
                return true;
        }
        return false;
    }

    public static bool PositionIsInWayOfSodaBottle(BoardState board, BoardPosition position, SodaBottle_Tile sodaBottle)
    {
        var away = position - sodaBottle.Position;
        return sodaBottle.Direction switch
        {
            Direction.Up => away is { X: 0, Y: < 0 },
            Direction.Down => away is { X: 0, Y: > 0 },
            Direction.Left => away is { X: < 0, Y: 0 },
            Direction.Right => away is { X: > 0, Y: 0 },
            _ => false,
        };
    }

    // Hits the power-up's own position and the four beside it. A power-up that a disco ball placed hits only its own.
    static void HitAround(Bomb_Tile bombTile, BoardState board, Cell? spreadableCell, HashSet<BoardPosition> damagedPositions)
    {
        var tilesDamaged = new List<Tile> { bombTile };
        board.Damage(bombTile.Position, 1);
        foreach (var direction in bombTile.FromDisco ? [] : DirectionUtils.Directions)
        {
            var beside = DirectionUtils.AddDirection(bombTile.Position, direction);
            if (!board.Positioning.IsInsideBoard(beside) || !damagedPositions.Add(beside)) continue;
            if (board.Damage(beside, 1) is { } hit) tilesDamaged.Add(hit);
            if (spreadableCell != null) SpawnSpreadable(spreadableCell, beside, board);
        }
        board.InvokeOnGroupTileDamaged(tilesDamaged);
    }

    // Marks a flyer's target. The board does not rest while one is marked, and other flyers see it. Equal targets share one entry, which counts them.
    internal static HomingTarget Reserve(HomingTarget target, BoardState board)
    {
        if (board.MarkedHomingPositions.TryGetValue(target, out var reserved)) reserved.TotalSimaltaniousTargets++;
        else board.MarkedHomingPositions.Add(target);
        return target;
    }

    internal static void LetGo(HomingTarget target, BoardState board)
    {
        if (!board.MarkedHomingPositions.TryGetValue(target, out var reserved)) return;
        reserved.TotalSimaltaniousTargets--;
        if (reserved.TotalSimaltaniousTargets < 1) board.MarkedHomingPositions.Remove(reserved);
    }

    static bool HasFreerMailbox(Tile mailbox, BoardState board)
    {
        if (mailbox.SimaltaniousHomingTargets == 0) return false; // it has no health left
        foreach (var tile in board.TilesInPlay)
            if (tile.TileArchetype is Mailbox_TileArchetype && CountFlyers(tile) < CountFlyers(mailbox)) return true;
        return false;

        int CountFlyers(Tile tile) => board.HomingPositionReserved(tile.Position, out int count) ? count : 0;
    }
}
