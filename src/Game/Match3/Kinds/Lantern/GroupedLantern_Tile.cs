namespace Lumavale.Match3;

/// <summary>The lanterns of a group break together once all are lit.</summary>
public class GroupedLantern_Tile : Tile
{
    public GroupedLantern_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, LevelTile entry = default)
        : base(kind, position, health, size, entry)
    {
        LanternGroup = GetParameter<int>(0);
        LanternActive = GetParameter<bool>(1);
    }

    public bool LanternActive { get; set; }

    public int LanternGroup { get; }

    public override int SimaltaniousHomingTargets => LanternActive ? 0 : Health;
}
