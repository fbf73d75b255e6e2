namespace Lumavale.Match3.View;

/// <summary>A tile that always looks the same.</summary>
public class SingleSprite_TileViewArchetype : Sprite_TileViewArchetype<Tile, SpriteRenderer_TileViewData>
{
    public Picture? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    protected override Picture? GetSprite(Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController) => Sprite;

    protected override Color GetColour(Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController) => Color;
}
