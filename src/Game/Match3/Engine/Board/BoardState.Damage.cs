namespace Lumavale.Match3;

// The way in which power-ups, boosters and kinds hurt what stands at a position.
public sealed partial class BoardState
{
    /// <summary>
    /// Hurts the tile and the cells at a position in play, unless a blocker cell protects them, and answers the tile found there. With
    /// <paramref name="forceHitTile"/> also an invincible tile is hit.
    /// </summary>
    public Tile? Damage(
        BoardPosition position, int amount, BoardPosition? damageSourcePosition = null, Tile? damageSource = null, bool forceHitTile = false)
    {
        if (!IsInPlay(position)) return null;
        var tile = Tiles[position];
        var (hasBlocker, hasToughBlocker) = FindBlockers(position);
        if (tile != null && !(forceHitTile ? hasToughBlocker : hasBlocker))
        {
            if (forceHitTile) tile.DamageByForce(amount, this, damageSourcePosition, damageSource);
            else tile.Damage(amount, this, damageSourcePosition, damageSource);
        }
        if (!hasToughBlocker) DamageCells(position, amount);
        PositionDamaged?.Invoke(position);
        return tile;
    }

    public void DamageOnlyCells(BoardPosition position, int amount)
    {
        if (!IsInPlay(position)) return;
        DamageCells(position, amount);
        PositionDamaged?.Invoke(position);
    }

    void DamageCells(BoardPosition position, int amount)
    {
        foreach (var cell in Cells.At(position)) cell?.Damage(amount, this);
    }

    // A tough blocker takes no damage itself either.
    (bool Any, bool Tough) FindBlockers(BoardPosition position)
    {
        var (any, tough) = (false, false);
        foreach (var cell in Cells.At(position))
        {
            if (cell == null || !cell.CellArchetype.HasTag(CellTag.Blocker) || !IsInPlay(cell.BoardPosition)) continue;
            any = true;
            tough |= !cell.CellArchetype.TakesGeneralDamage;
        }
        return (any, tough);
    }
}
