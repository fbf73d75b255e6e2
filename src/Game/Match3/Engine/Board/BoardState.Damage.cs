namespace Lumavale.Match3;

// How power-ups, boosters and kinds hurt the pieces at a position.
public sealed partial class BoardState
{
    /// <summary>
    /// Hurts the tile and the cells at a position in play. Returns the tile found there. A blocker cell protects the tile; a tough one, which takes no damage
    /// itself, also protects the cells. With <paramref name="forceHitTile"/> an invincible tile is hit, too, and only a tough blocker protects it.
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

    /// <summary>Unlike in <see cref="Damage"/>, a tough blocker doesn't protect the other cells.</summary>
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

    (bool Any, bool Tough) FindBlockers(BoardPosition position)
    {
        bool any = false;
        bool tough = false;
        foreach (var cell in Cells.At(position))
        {
            // A larger blocker whose corner is out of play protects nothing, because nothing could clear it.
            if (cell == null || !cell.CellArchetype.HasTag(CellTag.Blocker) || !IsInPlay(cell.BoardPosition)) continue;
            any = true;
            tough |= !cell.CellArchetype.TakesGeneralDamage;
        }
        return (any, tough);
    }
}
