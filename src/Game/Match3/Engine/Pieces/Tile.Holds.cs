namespace Lumavale.Match3;

// Who holds the tile. Each holder takes what it needs, and the tile has that back when the last who took it lets go.
public partial class Tile
{
    /// <summary>Never changed, only replaced: copies of the tile share it.</summary>
    (object Holder, TileHold Hold)[] holds = [];

    TileHold held, waived;

    /// <summary>Takes no damage and is left out when a match clears.</summary>
    public bool Invincible => Has(TileHold.Invincible);

    /// <summary>Neither falls nor swaps.</summary>
    public bool Frozen => Has(TileHold.Frozen);

    /// <summary>Held in place by a running effect; on an animated board it also holds the column above.</summary>
    public bool Suspended => Has(TileHold.Suspended);

    public bool PreventSwap => Has(TileHold.NoSwap);

    /// <summary>What lies over a tile keeps it from counting for a goal only while it stands: one that its own rules take off the board counts.</summary>
    public virtual bool GoalCollectable => State == TileState.Destroyed || !Has(TileHold.NoGoal);

    public bool CanMatch => !Has(TileHold.NoMatch);

    public bool CanReplace => !Has(TileHold.NoReplace);

    /// <summary>
    /// Nothing holds the tile, and it is not on its way off the board: it can be moved, matched, hit and replaced. Whoever looks for a piece to
    /// use asks this.
    /// </summary>
    public bool IsFree => !Removed && State is TileState.AtRest or TileState.Falling
        && !Has(TileHold.Frozen | TileHold.Invincible | TileHold.NoSwap | TileHold.NoMatch);

    /// <summary>Holds the tile until <see cref="Release"/>. A holder has one hold on a tile: another takes the place of the one before.</summary>
    /// <param name="holder">A cell, a tile, a kind or a running effect. A piece and its copies on other boards are the same holder.</param>
    public void Hold(object holder, TileHold hold)
    {
        var index = IndexOf(holder);
        if (hold == (index < 0 ? TileHold.None : holds[index].Hold)) return;
        if (index >= 0) holds = [.. holds.AsSpan(0, index), .. holds.AsSpan(index + 1)];
        if (hold != TileHold.None) holds = [.. holds, (IdentityOf(holder), hold)];

        var wasExploding = Has(TileHold.Exploding);
        held = TileHold.None;
        foreach (var other in holds) held |= other.Hold;
        if (hold.HasFlag(TileHold.Exploding)) State = TileState.Exploding;
        else if (wasExploding && !Has(TileHold.Exploding) && State == TileState.Exploding) ResetState();
    }

    /// <summary>Ends the hold of this holder, if it has one, and no other.</summary>
    public void Release(object holder) => Hold(holder, TileHold.None);

    public bool IsHeldBy(object holder) => IndexOf(holder) >= 0;

    public int HolderCount => holds.Length;

    /// <summary>A hit that no holder keeps off, and that counts for the goals. A tile that survives it is held as before.</summary>
    public void DamageByForce(int amount, BoardState board, BoardPosition? damageSourcePosition = null, Tile? damageSource = null)
    {
        waived = TileHold.Invincible | TileHold.NoGoal;
        try
        {
            Damage(amount, board, damageSourcePosition, damageSource);
        }
        finally
        {
            waived = TileHold.None;
        }
    }

    bool Has(TileHold hold) => (held & ~waived & hold) != 0;

    int IndexOf(object holder)
    {
        var identity = IdentityOf(holder);
        for (var i = 0; i < holds.Length; i++)
            if (holds[i].Holder.Equals(identity)) return i;
        return -1;
    }

    static object IdentityOf(object holder) => holder switch { Cell cell => cell.Identity, Tile tile => tile.Identity, _ => holder };

    /// <summary>Shared with the tile's copies.</summary>
    object Identity { get; } = new();
}
