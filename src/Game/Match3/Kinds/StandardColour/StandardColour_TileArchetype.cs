namespace Lumavale.Match3;

public class StandardColour_TileArchetype : StandardColour_Base_TileArchetype<StandardColour_Tile>
{
    /// <summary>That of all plain pieces, also when its file can't be read.</summary>
    public static StandardColour_TileArchetype Shared =>
        Assets.LoadOrDefault<StandardColour_TileArchetype>("kinds/colours/kind", () => new() { Tags = [TileTag.StandardColour], CanFallDiagonal = true });
}
