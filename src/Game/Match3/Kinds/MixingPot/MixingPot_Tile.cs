namespace Lumavale.Match3;

/// <summary>Filled by hits, it turns pieces of the board into goal pieces. Mixing pots and picnic baskets share this record.</summary>
public class MixingPot_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, TileColour spawnColour, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    /// <summary>Hits since it was last emptied.</summary>
    public int MixCount { get; set; }

    public TileColour SpawnColour { get; } = spawnColour;

    public override int SimaltaniousHomingTargets => PieceMaker_TileArchetype.MixCountToSpawn - MixCount;
}
