namespace Lumavale.Match3;

public class Clique_CellFactory : CellFactory
{
    public int CliqueId { get; set; }

    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new Clique_Cell(CliqueId, CellArchetype, position, entry);
}
