using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3;

public abstract class TileFactory : BaseFactory
{
    BaseTileArchetype? tileArchetype;

    /// <summary>The kind of the tiles made here. Reading it before it is set throws.</summary>
    [AllowNull]
    public BaseTileArchetype TileArchetype
    {
        get => tileArchetype
            ?? throw new InvalidOperationException($"Tile Archetype has not been set on tile factory ({this})");
        set => tileArchetype = value;
    }

    public bool HasTileArchetype => tileArchetype != null;

    public override BaseArchetype Archetype => TileArchetype;

    /// <summary>A level places the tiles of factories with a higher priority first.</summary>
    public int Priority { get; set; }

    public int StartingHealth { get; set; } = 1;

    /// <summary>Makes a tile for the position; the caller puts it on the board.</summary>
    /// <param name="entry">What the level says about the tile; <c>default</c> for a tile that a rule makes.</param>
    public abstract Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default);
}
