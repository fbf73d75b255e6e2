namespace Lumavale.Match3;

// The way in which power-ups, boosters and kinds hurt what stands at a position.
public sealed partial class BoardState
{
    /// <summary>
    /// Hurts the tile and the cells at a position in play, unless a blocker cell protects them, and answers the tile found there. With
    /// <paramref name="forceHitTile"/> also an invincible tile is hit.
    /// </summary>
    public Tile? Damage(
        BoardPosition position, int amount, BoardPosition? damageSourcePosition = null, Tile? damageSource = null, bool forceHitTile = false) =>
        throw new NotImplementedException();

    public void DamageOnlyCells(BoardPosition position, int amount)
    {
        _ = PositionDamaged;
        throw new NotImplementedException();
    }
}
