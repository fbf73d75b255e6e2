/*
 * Both overrides ignore their arguments and return the configured values, so a cell's health or
 * size has no influence on the picture or tint chosen here.
 */
namespace Lumavale.Match3.View;

/// <summary>Always the same picture. A destroyed cell vanishes at once.</summary>
public class SingleSprite_CellViewArchetype : Sprite_CellViewArchetype<Cell, SpriteRenderer_CellViewData>
{
    public Picture? Sprite { get; set; }

    public Color Colour { get; set; } = Color.White;

    protected override bool VanishesAtOnce => true;

    protected override Picture? GetSprite(Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController) => Sprite;

    protected override Color GetColour(Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController) => Colour;
}
