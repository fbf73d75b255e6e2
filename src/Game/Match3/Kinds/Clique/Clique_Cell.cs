namespace Lumavale.Match3;

/// <summary>Marks its position as part of a numbered group. No rule asks for the group.</summary>
public class Clique_Cell(int cliqueId, BaseCellArchetype kind, CellPosition position, LevelCell entry = default)
    : Cell(kind, position, BoardSize.One, Direction.Down, 1, entry)
{
    public int CliqueId { get; } = cliqueId;
}
