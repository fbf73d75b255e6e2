namespace Lumavale.Match3;

public class GroupedLantern_TileArchetype : TileArchetype<GroupedLantern_Tile>;
