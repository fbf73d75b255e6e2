/*
 * Builds fog cells from the factory's own kind, size, gravity and starting health.
 */
namespace Lumavale.Match3;

public class BrainFog_CellFactory : Standard_CellFactory
{
    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new BrainFog_Cell(CellArchetype, position, Size, Gravity, StartingHealth, entry);
}
