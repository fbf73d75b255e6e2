namespace Lumavale.Match3.View;

/// <summary>Places of one group wear the same mark.</summary>
public class Clique_CellViewArchetype : Sprite_CellViewArchetype<Clique_Cell, SpriteRenderer_CellViewData>
{
    /// <summary>For the groups from 1 on; others are not seen.</summary>
    public Picture[] Marks { get; set; } = [];

    protected override Picture? GetSprite(Clique_Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController) =>
        Marks.ElementAtOrDefault(cell.CliqueId - 1);
}
