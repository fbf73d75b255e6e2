namespace Lumavale.Match3;

// Homing flyers: where they aim, their flight and their landing.
public static partial class BombDamage
{
    /// <summary>One flight, to its landing. Flyers that share <paramref name="damagedPositions"/> hit each position once.</summary>
    public static Task DamageHoming(
        Bomb_Tile bombTile,
        BoardState board,
        bool spawnNewFlyout,
        int flyoutIndex,
        OnHomingBombDamage onDamage,
        DamageProfile? damageProfile,
        HashSet<BoardPosition>? damagedPositions) => throw new NotImplementedException();

    /// <summary>Where a flyer should go now; the current target if it still stands.</summary>
    public static HomingTarget GetHomingBombTarget(
        Bomb_Tile bombTile, HomingTarget? currentTarget, DamageProfile? damageProfile, BoardState board) => throw new NotImplementedException();

    /// <summary>Aims a flyer in the air anew; a view asks for it during the flight.</summary>
    public static HomingTarget? UpdateHomingBombTarget(Bomb_Tile bombTile, int homingBombIndex, BoardState board) =>
        throw new NotImplementedException();

    /// <summary>How many flyers the tile can take.</summary>
    public static int GetTotalTileSimaltaniousTargets(Tile tile, BoardState board) => throw new NotImplementedException();

    public static bool TileIsRequiredForGoal(Tile tile, BoardState board) => throw new NotImplementedException();

    public static bool PositionHasCurtain(BoardState board, BoardPosition position) => throw new NotImplementedException();

    public static bool PositionIsInWayOfSodaBottle(BoardState board, BoardPosition position) => throw new NotImplementedException();

    public static bool PositionIsInWayOfSodaBottle(BoardState board, BoardPosition position, SodaBottle_Tile sodaBottle) =>
        throw new NotImplementedException();
}
