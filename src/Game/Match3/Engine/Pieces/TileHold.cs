namespace Lumavale.Match3;

/// <summary>What a holder keeps a tile from, see <see cref="Tile.Hold"/>.</summary>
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

    /// <summary>Has no effect yet: no rule asks <see cref="Tile.CanReplace"/>.</summary>
    NoReplace = 64,

    /// <summary>Sets the tile's state to <see cref="TileState.Exploding"/>. On release the tile is at rest again, unless it is gone by then.</summary>
    Exploding = 128,

    /// <summary>Keeps the tile, and the column above it, where it is.</summary>
    InPlace = Frozen | Suspended,

    /// <summary>Gives the tile to one running effect: nothing else moves, matches or hits it.</summary>
    Claimed = InPlace | Invincible | Exploding,
}
