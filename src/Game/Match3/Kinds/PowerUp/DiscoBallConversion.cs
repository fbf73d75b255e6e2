using Lumavale.LevelFlow;

namespace Lumavale.Match3;

/// <summary>
/// A disco ball and another power-up turn all pieces of the commonest colour into power-ups of the other's type, one after another in random order.
/// Then one goes off at the root's place, and after it all others. Together they hit nothing twice. The root is the one of the two that the player moved; its
/// partner has been destroyed before.
/// </summary>
sealed class DiscoBallConversion(
    BombType placeType, Bomb_Tile root, Bomb_Tile partner, BombTileFactorySet factories, BoardState board, ComboType comboType)
{
    readonly string sharedDamageId = $"SharedDamage_{root.TileId}";
    readonly List<Bomb_Tile> placedBombs = [];

    IAnimationSettings Timings => board.Animation.BoardView.AnimationSettings;

    public async Task Run()
    {
        Tile[] pieces = [];
        board.AddCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag, 1);
        try
        {
            board.Fire(root, new DiscoBallBombFiredEvent());
            board.Fire(root, new BombExplodeEvent(comboType.ToString(), comboType, default, IsCombo: true));
            root.Hold(this, TileHold.InPlace | TileHold.Invincible);
            root.RunAnimation(new(PowerUpAnimations.DiscoBallCreateBombCharging, root), null, board);
            board.SetFlexibleCustomData(sharedDamageId, new SharedDamageContainer());

            var spreadableCell = SpreadUnderBoth();
            var colour = GameSpecificMatch3Service.GetPopularBoardColour(board, includeDestroyed: true) ?? TileColour.Red;
            pieces = board.Random.Shuffled(board.TilesInPlay.Where(tile => IsConverted(tile, colour)));
            foreach (var piece in pieces) piece.Hold(this, TileHold.Claimed);
            await ConvertAll(pieces, spreadableCell);
            await board.Animation.WaitDelay(Timings.DiscoBallTransitionTime);
            await SetOffAll();
        }
        finally
        {
            // After an error, tiles that were claimed or placed go on as ordinary ones.
            foreach (var tile in pieces.Concat(placedBombs).Append(root)) tile.Release(this);
            board.AddCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag, -1);
        }
    }

    async Task ConvertAll(Tile[] pieces, Cell? spreadableCell)
    {
        var conversions = new List<Task>();
        foreach (var piece in pieces)
        {
            conversions.Add(Convert(piece, CreateBomb(piece.Position), conversions.Count, spreadableCell));
            await board.Animation.WaitDelay(Timings.DiscoBallComboReplaceTime);
        }
        await Task.WhenAll(conversions);
    }

    async Task Convert(Tile piece, Bomb_Tile bomb, int index, Cell? spreadableCell)
    {
        board.Fire(root, new DiscoBallCreateBombEvent(piece, bomb));
        root.RunAnimation(new(PowerUpAnimations.DiscoBallCreateBomb, root, TargetPos: bomb.Position), null, board);
        await board.Animation.WaitDelay(Timings.DiscoBallComboReplaceDelayTime);
        piece.DestroyTile(board);
        board.Clear(piece);
        bomb.FromDisco = true;
        placedBombs.Add(bomb);

        var heldCells = new HeldCells(board);
        heldCells.Add(board.Positioning.GetCellAtPositionUnsafe(bomb.Position));
        try
        {
            await board.Animation.WaitDelay(Timings.DiscoBallComboDestroyDelayTime);
            // SpawnTile places it in the next tick. On a copy of the board that is too late, because all power-ups go off at once there.
            if (board.Animates) board.Spawning.SpawnTile(bomb);
            else board.PlaceTile(bomb);
        }
        finally
        {
            heldCells.Release();
        }
        if (spreadableCell != null) BombDamage.SpawnSpreadable(spreadableCell, bomb.Position, board);
        board.Fire(root, new DiscoBallBombTargetEvent(index));
    }

    async Task SetOffAll()
    {
        root.RunAnimation(new(PowerUpAnimations.DiscoBallBombExplode, root), null, board);
        var middle = CreateBomb(root.Position);
        root.RunAnimation(new(PowerUpAnimations.DiscoBallCreateBomb, root, TargetPos: middle.Position), null, board);
        board.Clear(root);
        root.StopTrackingAnimation();
        board.PlaceTile(middle);
        SetOff(middle);
        partner.StopTrackingAnimation();

        foreach (var bomb in placedBombs)
        {
            if (bomb.Exploded) continue;
            SetOff(bomb);
            await board.Animation.WaitDelay(Timings.DiscoBallComboFireTime);
        }
        await board.Animation.WaitDelay(Timings.DiscoBallComboFireTime);
    }

    void SetOff(Bomb_Tile bomb)
    {
        bomb.Release(this);
        bomb.Damage(1, board);
    }

    // Makes a power-up that stays frozen until it is set off.
    Bomb_Tile CreateBomb(BoardPosition position)
    {
        var factory = placeType switch
        {
            BombType.Homing => factories.HomingBombFactory,
            BombType.Large => factories.LargeBombFactory,
            BombType.HorizontalRow or BombType.VerticalRow =>
                board.Random.NextBool() ? factories.HorizontalRowBombFactory : factories.VerticalRowBombFactory,
            _ => throw new InvalidOperationException($"Invalid bomb type for rainbow combo: {placeType}"),
        };
        if (factory == null) throw new InvalidOperationException("Spawn factory is null for rainbow bomb combo");
        if (factory.CreateTile(position, board) is not Bomb_Tile bomb) throw new InvalidOperationException($"Failed to create bomb tile for {placeType}");
        bomb.SharedDamageStorageId = sharedDamageId;
        bomb.Hold(this, TileHold.InPlace);
        return bomb;
    }

    // When one of the two power-ups stands on a carpet that spreads with blasts, lays it under both.
    Cell? SpreadUnderBoth()
    {
        if (!board.Positioning.AnyCellHasTag(root.Position, CellTag.DamageSpreadable, out var cell)
            && !board.Positioning.AnyCellHasTag(partner.Position, CellTag.DamageSpreadable, out cell)) return null;
        BombDamage.SpawnSpreadable(cell, root.Position, board);
        BombDamage.SpawnSpreadable(cell, partner.Position, board);
        return cell;
    }

    static bool IsConverted(Tile tile, TileColour colour) =>
        tile is StandardColour_Tile { IsFree: true } piece && piece.Colour == colour;
}
