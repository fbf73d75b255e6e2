namespace Lumavale.Match3;

/// <summary>A switch that turns the gravity of the whole board to its direction when it is hit.</summary>
public class GravitySwap_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, Direction swapGravityDirection, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public Direction SwapGravityDirection { get; } = swapGravityDirection;

    public override int SimaltaniousHomingTargets => 0;
}
