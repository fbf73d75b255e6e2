namespace Lumavale.Match3;

/// <summary>Puts its position into a numbered group.</summary>
public class Clique_Cell(int cliqueId, BaseCellArchetype kind, CellPosition position, LevelCell entry = default)
    : Cell(kind, position, BoardSize.One, Direction.Down, 1, entry)
{
    public int CliqueId { get; } = cliqueId;
}
