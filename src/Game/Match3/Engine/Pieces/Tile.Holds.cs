namespace Lumavale.Match3;

// Holds keep a tile from falling, swapping, matching and so on. Several holders may ask for the same; it lasts until the last of them lets go.
public partial class Tile
{
    /// <summary>Never changed in place, only replaced, because copies of the tile share it.</summary>
    (object Holder, TileHold Hold)[] holds = [];

    /// <summary>All holds in one.</summary>
    TileHold combinedHold;

    /// <summary>The holds that don't count while <see cref="DamageByForce"/> runs.</summary>
    TileHold waivedHold;

    /// <summary>True while nothing hurts the tile. Such a tile also stays when its match clears.</summary>
    public bool Invincible => Has(TileHold.Invincible);

    /// <summary>True while the tile neither falls nor swaps.</summary>
    public bool Frozen => Has(TileHold.Frozen);

    /// <summary>True while a running effect keeps the tile in place. On an animated board the column above it is held, too.</summary>
    public bool Suspended => Has(TileHold.Suspended);

    public bool PreventSwap => Has(TileHold.NoSwap);

    /// <summary>True when the tile counts for a goal: nothing that holds it prevents that, or it has been destroyed all the same.</summary>
    public virtual bool GoalCollectable => State == TileState.Destroyed || !Has(TileHold.NoGoal);

    public bool CanMatch => !Has(TileHold.NoMatch);

    public bool CanReplace => !Has(TileHold.NoReplace);

    /// <summary>True when the tile can be moved, matched and hit, and is not on its way off the board. Rules that look for a piece to use ask this.</summary>
    public bool IsFree => !Removed && State is TileState.AtRest or TileState.Falling
        && !Has(TileHold.Frozen | TileHold.Invincible | TileHold.NoSwap | TileHold.NoMatch);

    /// <summary>Holds the tile until <see cref="Release"/>. A second hold by the same holder replaces the first.</summary>
    /// <param name="holder">A cell, a tile, a kind or a running effect. A piece and its copies on other boards count as one holder.</param>
    public void Hold(object holder, TileHold hold)
    {
        int index = IndexOf(holder);
        var earlierHold = index < 0 ? TileHold.None : holds[index].Hold;
        if (hold == earlierHold) return;
        if (index >= 0) holds = [.. holds.AsSpan(0, index), .. holds.AsSpan(index + 1)];
        if (hold != TileHold.None) holds = [.. holds, (IdentityOf(holder), hold)];

        bool wasExploding = Has(TileHold.Exploding);
        combinedHold = TileHold.None;
        foreach (var other in holds) combinedHold |= other.Hold;
        if (hold.HasFlag(TileHold.Exploding)) State = TileState.Exploding;
        else if (wasExploding && !Has(TileHold.Exploding) && State == TileState.Exploding) ResetState();
    }

    /// <summary>Ends this holder's hold; other holders keep theirs.</summary>
    public void Release(object holder) => Hold(holder, TileHold.None);

    public bool IsHeldBy(object holder) => IndexOf(holder) >= 0;

    public int HolderCount => holds.Length;

    /// <summary>Hurts the tile even while it is held as invincible, and lets the hit count for goals. A tile that survives is held as before.</summary>
    public void DamageByForce(int amount, BoardState board, BoardPosition? damageSourcePosition = null, Tile? damageSource = null)
    {
        waivedHold = TileHold.Invincible | TileHold.NoGoal;
        try
        {
            Damage(amount, board, damageSourcePosition, damageSource);
        }
        finally
        {
            waivedHold = TileHold.None;
        }
    }

    bool Has(TileHold hold) => (combinedHold & ~waivedHold & hold) != 0;

    int IndexOf(object holder)
    {
        object identity = IdentityOf(holder);
        for (int i = 0; i < holds.Length; i++)
            if (holds[i].Holder.Equals(identity)) return i;
        return -1;
    }

    static object IdentityOf(object holder) => holder switch { Cell cell => cell.Identity, Tile tile => tile.Identity, _ => holder };

    /// <summary>The same object for the tile and its copies on other boards.</summary>
    object Identity { get; } = new();
}
