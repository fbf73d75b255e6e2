using Lumavale.LevelFlow;

namespace Lumavale.Match3;

/// <summary>
/// The damage that power-ups do. A method that returns a task can be waited for; any other starts its damage and returns at once. On a board that does not
/// animate, all damage is done when the method returns.
/// </summary>
public static partial class BombDamage
{
    /// <summary>The explosion of one power-up; done when it has been shown and its damage begins.</summary>
    /// <param name="other">The tile that the power-up was swapped with.</param>
    public static async Task DamageAffectedTiles(Bomb_Tile bombTile, Tile? other, BoardState board)
    {
        var position = bombTile.Position;
        board.Fire(bombTile, new BombExplodeEvent(ComboId: null, ComboType: default, bombTile.BombType, IsCombo: false));
        try
        {
            switch (bombTile.BombType)
            {
                case BombType.Homing:
                    bombTile.Hold(bombTile, TileHold.Claimed);
                    await Show(PowerUpAnimations.HomingBombInitial);
                    board.Start(DamageHoming(bombTile, board, spawnNewFlyout: false, flyoutIndex: 0, HitOnce, damageProfile: null, damagedPositions: null));
                    break;

                case BombType.Large:
                    board.Fire(bombTile, new LargeBombFiredEvent());
                    await Show(PowerUpAnimations.BombExplode);
                    int radius = BaseMatch3Settings.Instance.BombSettings.LargeBombRadius;
                    DamageSquareRadiusTiles(position, radius, board, Timings(board).RadiusBombSpreadSpeed, null);
                    bombTile.DestroyTile(board);
                    bombTile.StopTrackingAnimation(); // pieces need not wait until it has burst
                    break;

                case BombType.HorizontalRow:
                    board.Fire(bombTile, new RocketFiredEvent());
                    await Show(PowerUpAnimations.HorizontalRocket);
                    bombTile.DestroyTile(board);
                    DamageHorizontalRowTiles(position, board);
                    break;

                case BombType.VerticalRow:
                    board.Fire(bombTile, new RocketFiredEvent());
                    await Show(PowerUpAnimations.VerticalRocket);
                    bombTile.DestroyTile(board);
                    DamageVerticalRowTiles(position, board);
                    // Unlike the horizontal rocket, this one may leave the board before its last animation ends.
                    board.Tiles[position]?.StopTrackingAnimation();
                    break;

                case BombType.DiscoBall:
                    board.Fire(bombTile, new DiscoBallBombFiredEvent());
                    board.Start(DamageColourTiles(bombTile, other, board));
                    break;

                default:
                    throw new InvalidOperationException($"Invalid bomb type: {bombTile.BombType}");
            }
        }
        catch
        {
            // A power-up that fails must not stay on the board half exploded.
            bombTile.DestroyTile(board);
            throw;
        }

        Task Show(string animation) => bombTile.RunAnimationAsync(new(animation, bombTile, TargetPos: position), null, board);
    }

    /// <summary>Damages square rings, one after the other. A tile that stops blasts shields what lies behind it.</summary>
    /// <param name="spreadSpeed">Seconds from ring to ring.</param>
    /// <param name="spreadableCell">The cell that the blast spreads; null for the first spreading cell that it passes.</param>
    public static void DamageSquareRadiusTiles(BoardPosition centre, int radius, BoardState board, float spreadSpeed, Cell? spreadableCell) =>
        board.Start(Blast.Square(centre, radius, board, spreadableCell).Run(spreadSpeed, Timings(board).BombLockTilesTime));

    /// <summary>Damages circular rings, one after the other. A tile that stops blasts shields what lies behind it.</summary>
    /// <param name="spreadableCell">The cell that the blast spreads; null for the first spreading cell that it passes.</param>
    /// <param name="spreadDelay">Seconds from ring to ring.</param>
    public static void DamageRadiusTiles(BoardPosition centre, int radius, BoardState board, Cell? spreadableCell, float spreadDelay) =>
        board.Start(Blast.Circle(centre, radius, board, spreadableCell).Run(spreadDelay, 0));

    /// <summary>The wave of two disco balls over the whole board.</summary>
    public static void DoDoubleBombDamage(BoardPosition centre, BoardState board)
    {
        int radius = Math.Max(board.Cells.Width, board.Cells.Height) + 6; // reaches every corner from any place
        DamageRadiusTiles(centre, radius, board, null, Timings(board).DiscoDiscoBombSpreadSpeed);
    }

    public static bool TileHasIvy(BoardState board, Tile tile) => AnyCellIs<Ivy_CellArchetype>(board, tile.Position);

    /// <summary>True when a blast goes on past the tile.</summary>
    public static bool PropogateDamage(Tile? tile) => tile?.TileArchetype.PreventBombDamagePropogation != true;

    /// <summary>True when the tile takes the hit. Some kinds take only one from a whole blast or strike, however many of their positions it reaches.</summary>
    /// <param name="hitOnceTileIds">Ids of the tiles that have taken their only hit. The method adds this one.</param>
    internal static bool ClaimHit(Tile tile, HashSet<uint> hitOnceTileIds)
    {
        uint id = tile.TileArchetype.TileIdTrackedByMatchOrDamage(tile);
        // A tray takes one hit with its lid on, and several without. The blast that removes the lid must not hit the tray again.
        return tile.TileArchetype.AoEDoesOneDamageTo(tile) ? hitOnceTileIds.Add(id) : !hitOnceTileIds.Contains(id);
    }

    /// <summary>
    /// Lays a copy of a spreading cell, such as a petal, at a position. Returns false where the board or an obstacle refuses it, but true where other cells
    /// leave it no place.
    /// </summary>
    public static bool SpawnSpreadable(Cell spreadableCell, BoardPosition position, BoardState board)
    {
        if (!board.IsInPlay(position)) return false;
        if (SpreadablePetal_CellArchetype.FindPlace(spreadableCell, position, board) is not { } place) return true;
        if (board.Positioning.GetCellAtPositionUnsafe(position) is not { CellArchetype.AllowTiles: true }) return false;
        if (board.Tiles[position] is { Health: > 0 } tile && tile.TileArchetype.HasTag(TileTag.Obstacle)) return false;
        board.Lay(spreadableCell.Clone(place));
        return true;
    }

    static IAnimationSettings Timings(BoardState board) => board.Animation.BoardView.AnimationSettings;

    static bool AnyCellIs<T>(BoardState board, BoardPosition position) where T : BaseCellArchetype
    {
        foreach (var cell in board.Cells.At(position))
            if (cell?.CellArchetype is T) return true;
        return false;
    }
}
