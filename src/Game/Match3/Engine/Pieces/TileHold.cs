namespace Lumavale.Match3;

/// <summary>What a holder takes from a tile, see <see cref="Tile.Hold"/>.</summary>
[Flags]
public enum TileHold
{
    None = 0,
    Frozen = 1,
    Suspended = 2,
    Invincible = 4,
    NoSwap = 8,
    NoMatch = 16,
    NoGoal = 32,
    NoReplace = 64,

    /// <summary>The tile is in the state <see cref="TileState.Exploding"/>, and at rest afterwards unless it is gone by then.</summary>
    Exploding = 128,

    /// <summary>A running effect keeps the tile, and the column above it, where it is.</summary>
    InPlace = Frozen | Suspended,

    /// <summary>A running effect has the tile to itself: nothing else moves, matches or hits it.</summary>
    Claimed = InPlace | Invincible | Exploding,
}
