namespace Lumavale.Match3;

/// <summary>
/// A maker of pieces: hits fill it, and then it turns pieces of the board into others that a goal wants. Mixing pots and picnic baskets share this class.
/// </summary>
public class MixingPot_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, TileColour spawnColour, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    /// <summary>Number of hits since it was last emptied.</summary>
    public int MixCount { get; set; }

    public TileColour SpawnColour { get; } = spawnColour;

    public override int SimaltaniousHomingTargets => PieceMaker_TileArchetype.MixCountToSpawn - MixCount;
}
