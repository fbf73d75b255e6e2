namespace Lumavale.Match3.View;

/// <summary>A picture for each state of health. A destroyed cell vanishes at once.</summary>
public class HealthSprite_CellViewArchetype : Sprite_CellViewArchetype<Cell, SpriteRenderer_CellViewData>
{
    protected override bool VanishesAtOnce => true;

    /// <summary>The pictures, from the lowest health on. The first one with at least the cell's health is shown.</summary>
    public HealthSprite[] HealthSprites { get; set; } = [];

    protected override Picture? GetSprite(Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController)
    {
        foreach (var entry in HealthSprites)
            if (entry.Health >= cell.Health) return entry.Sprite;
        throw new InvalidOperationException($"No health sprite found for cell with health: {cell.Health} on view archetype: {this}");
    }
}
