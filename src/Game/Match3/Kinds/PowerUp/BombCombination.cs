using Lumavale.LevelFlow;

namespace Lumavale.Match3;

/// <summary>
/// One combination while it runs. The root is the power-up that the player moved, and the middle of what happens; its partner is gone at
/// once.
/// </summary>
sealed class BombCombination(Bomb_Tile root, Bomb_Tile partner, BombTileFactorySet factories, BoardState board)
{
    static readonly DamageProfile hitsRow = static (bomb, position) => bomb.Y == position.Y;
    static readonly DamageProfile hitsColumn = static (bomb, position) => bomb.X == position.X;

    readonly ComboType comboType = BombCombos.GetComboType(root, partner);
    readonly HeldCells heldCells = new(board);

    static Match3BombSettings Settings => BaseMatch3Settings.Instance.BombSettings;

    /// <summary>Runs the combination. When it ends, also by an error, the cells are free and the root is gone.</summary>
    public async Task Run()
    {
        int discoEffects = root.BombType == BombType.DiscoBall || partner.BombType == BombType.DiscoBall ? 1 : 0;
        board.AddCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag, discoEffects);
        heldCells.Add(board.Positioning.GetCellAtPosition(root.Position));
        heldCells.Add(board.Positioning.GetCellAtPosition(partner.Position));
        try
        {
            partner.DestroyTile(board);
            board.Fire(root, new BombCombinedEvent(
                root.BombType, partner.BombType, comboType.ToString(), comboType, root.Position, partner.Position));
            await (comboType switch
            {
                ComboType.DoubleHoming => SendFlyers(),
                ComboType.HomingHorizontal => SendRocket(vertical: false),
                ComboType.HomingVertical => SendRocket(vertical: true),
                ComboType.LargeHoming => SendBomb(),
                ComboType.DoubleRocket => FireRockets(),
                ComboType.DoubleLarge => FireHugeBomb(),
                ComboType.LargeRocket => FireRocketsInRows(),
                ComboType.DiscoHoming => PlacePowerUps(BombType.Homing),
                ComboType.DiscoRocket => PlacePowerUps(BombType.HorizontalRow),
                ComboType.DiscoLarge => PlacePowerUps(BombType.Large),
                ComboType.DoubleDisco => ClearBoard(),
                _ => throw new ArgumentOutOfRangeException(nameof(comboType), comboType, null),
            });
        }
        finally
        {
            board.AddCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag, -discoEffects);
            ReleaseCells();
            root.Release(this);
            root.DestroyTile(board);
        }
    }

    async Task SendFlyers()
    {
        await Join();
        root.Hold(this, TileHold.Invincible);
        await Show(PowerUpAnimations.HomingBombInitial);
        board.Damage(partner.Position, 1);
        TellExplosion();
        ReleaseCells();
        var placesHitAtStart = new HashSet<BoardPosition>();
        for (int flyer = 0; flyer < Settings.HomingComboBombCount; flyer++)
        {
            board.Start(BombDamage.DamageHoming(
                root, board, spawnNewFlyout: flyer > 0, flyoutIndex: flyer, BombDamage.HitOnce, damageProfile: null, placesHitAtStart));
        }
    }

    async Task SendRocket(bool vertical)
    {
        root.Hold(this, TileHold.Invincible);
        await Show(PowerUpAnimations.CombineHomingInitial, partner);
        board.Damage(partner.Position, 1);
        TellExplosion();
        ReleaseCells();
        await BombDamage.DamageHoming(
            root,
            board,
            spawnNewFlyout: false,
            flyoutIndex: 0,
            (_, position, _) => board.Start(Land(position)),
            vertical ? hitsColumn : hitsRow,
            damagedPositions: null);

        async Task Land(BoardPosition position)
        {
            // The flyer has left the board, which would otherwise come to rest now.
            board.PushActiveAnimation();
            try
            {
                board.Fire(root, new RocketFiredEvent());
                await Show(vertical ? PowerUpAnimations.VerticalRocket : PowerUpAnimations.HorizontalRocket, null, position);
            }
            finally
            {
                board.PopActiveAnimation();
            }
            if (vertical) BombDamage.DamageVerticalRowTiles(position, board);
            else BombDamage.DamageHorizontalRowTiles(position, board);
        }
    }

    // Unlike the two above, this take-off spares what lies at the partner's place.
    async Task SendBomb()
    {
        root.Hold(this, TileHold.Invincible);
        await Show(PowerUpAnimations.CombineHomingInitial, partner);
        TellExplosion();
        ReleaseCells();
        int radius = Settings.LargeBombRadius;
        await BombDamage.DamageHoming(root, board, spawnNewFlyout: false, flyoutIndex: 0, Land, IsInReach, damagedPositions: null);

        // The target is chosen by this circle; the blast then hits a square.
        bool IsInReach(BoardPosition bomb, BoardPosition position)
        {
            var away = position - bomb;
            return away.X * away.X + away.Y * away.Y <= radius * radius;
        }

        void Land(BoardState _, BoardPosition position, Cell? spreadableCell)
        {
            board.Fire(root, new LargeBombFiredEvent());
            BombDamage.DamageSquareRadiusTiles(position, radius, board, Timings.RadiusBombSpreadSpeed, spreadableCell);
            board.Start(Show(PowerUpAnimations.BombExplodeParticlesOnly, null, position));
        }
    }

    async Task FireRockets()
    {
        await JoinAndRelease();
        board.Fire(root, new QuadRocketFiredEvent());
        root.Hold(this, TileHold.InPlace);
        await Show(PowerUpAnimations.QuadRocket);
        TellExplosion();
        BombDamage.DamageBothRowTiles(root.Position, board);
    }

    async Task FireHugeBomb()
    {
        await JoinAndRelease();
        board.Fire(root, new BombComboExplodeEvent());
        BombDamage.DamageSquareRadiusTiles(root.Position, Settings.LargeBombComboRadius, board, Timings.RadiusBombSpreadSpeed, null);
        board.Start(Show(PowerUpAnimations.LargeBombComboExplode));
        board.Fire(root, new HugeBombFiredEvent());
        TellExplosion();
    }

    async Task FireRocketsInRows()
    {
        await JoinAndRelease();
        board.Fire(root, new TripleRocketFiredEvent());
        board.Start(Show(PowerUpAnimations.TripleRowQuadRocket));
        TellExplosion();
        BombDamage.DamageTripleRowTiles(root, board);
    }

    async Task PlacePowerUps(BombType placeType)
    {
        await JoinAndRelease();
        await BombDamage.DamageDiscoBallComboTiles(placeType, root, partner, factories, board, comboType);
    }

    async Task ClearBoard()
    {
        await JoinAndRelease();
        root.Hold(this, TileHold.InPlace);
        root.ResetHealth();
        root.ResetState();
        partner.StopTrackingAnimation();
        board.Fire(root, new DoubleDiscoBallBombFiredEvent());
        BombDamage.DoDoubleBombDamage(root.Position, board);
        TellExplosion();
        await Show(PowerUpAnimations.DiscoBallDoubleBombExplode);
    }

    IAnimationSettings Timings => board.Animation.BoardView.AnimationSettings;

    async Task JoinAndRelease()
    {
        await Join();
        ReleaseCells();
    }

    async Task Join()
    {
        root.Hold(this, TileHold.Invincible);
        try
        {
            await root.RunAnimationAsync(new(PowerUpAnimations.BoosterCombine, root, partner), null, board);
        }
        finally
        {
            root.Release(this);
        }
    }

    // Releases the cells one frame later, so that the damage that follows can hold its own cells first.
    void ReleaseCells() => board.Start(heldCells.ReleaseAfter(board.Animates ? Wait.NextFrame().AsTask() : Task.CompletedTask));

    Task Show(string animation, Tile? target = null, BoardPosition? position = null) =>
        root.RunAnimationAsync(new(animation, root, target, position ?? root.Position), null, board);

    void TellExplosion() => board.Fire(root, new BombExplodeEvent(comboType.ToString(), comboType, default, IsCombo: true));
}
