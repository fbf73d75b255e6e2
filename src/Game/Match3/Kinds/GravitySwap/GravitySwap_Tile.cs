namespace Lumavale.Match3;

/// <summary>A hit turns the gravity of the whole board its way.</summary>
public class GravitySwap_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, Direction swapGravityDirection, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public Direction SwapGravityDirection { get; } = swapGravityDirection;

    public override int SimaltaniousHomingTargets => 0;
}
