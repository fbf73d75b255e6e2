namespace Lumavale.Match3;

/// <summary>All walls go together once each is charged.</summary>
public class ElectricWall_Tile : Tile
{
    public ElectricWall_Tile(BaseTileArchetype kind, BoardPosition position, int health, LevelTile entry = default)
        : base(kind, position, health, BoardSize.One, entry) => Active = GetParameter<bool>(0);

    /// <summary>True once the wall is charged.</summary>
    public bool Active { get; set; }

    public override int SimaltaniousHomingTargets => Active ? 0 : Health;
}
