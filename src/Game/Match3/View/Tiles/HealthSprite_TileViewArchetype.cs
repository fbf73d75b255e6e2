namespace Lumavale.Match3.View;

/// <summary>A picture for each state of health.</summary>
public class HealthSprite_TileViewArchetype : Sprite_TileViewArchetype<Tile, SpriteRenderer_TileViewData>
{
    /// <summary>The pictures, from the lowest health on. The first one with at least the tile's health is shown.</summary>
    public HealthSprite[] HealthSprites { get; set; } = [];

    protected override Picture? GetSprite(Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController)
    {
        foreach (var entry in HealthSprites)
            if (entry.Health >= tile.Health) return entry.Sprite;
        throw new InvalidOperationException($"No health sprite found for tile with health: {tile.Health} on view archetype: {this}");
    }

    protected override Color GetColour(Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController) => Color.White;
}
