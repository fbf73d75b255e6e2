namespace Lumavale.Match3.View;

/// <summary>A box with a picture and an effect for each colour and layer.</summary>
public class ColouredBox_TileViewArchetype : Sprite_TileViewArchetype<ColouredBox_Tile, SpriteRenderer_TileViewData>
{
    /// <summary>One look for each colour. The first also serves colours that have none.</summary>
    public required ColourLook[] Colours { get; set; }

    public static string GetReusedEffectID(TileColour colour, int health) => $"{colour}{health}";

    protected override Picture? GetSprite(ColouredBox_Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController) =>
        LookOf(tile).Sprites is { Length: > 0 } sprites ? sprites[Math.Clamp(tile.Health - 1, 0, sprites.Length - 1)] : null;

    protected override Color GetColour(ColouredBox_Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController) => Color.White;

    protected override void OnTileCreated(ColouredBox_Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        foreach (var (index, effect) in LookOf(tile).PFX.Index()) Effects?.RegisterReusedEffect(effect, GetReusedEffectID(tile.BoxColour, index + 1));
    }

    protected override void OnTileDamaged(ColouredBox_Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController)
    {
        Effects?.GetRegisteredReusedEffect(GetReusedEffectID(tile.BoxColour, tile.Health + 1))?.BurstParticlesAtPosition(tileView.Position);
        base.OnTileDamaged(tile, tileView, boardController);
        if (tile.Health > 0)
        {
            Shake(tile);
            EventManager.Fire(this, new ColouredBoxHitEvent());
        }
        else EventManager.Fire(this, new ColouredBoxBrokenEvent());
    }

    ColourLook LookOf(ColouredBox_Tile tile)
    {
        foreach (var look in Colours)
            if (look.Colour == tile.BoxColour) return look;
        return Colours[0];
    }

    /// <summary>The pictures of one colour's layers, and the effects with which they break. Both lists begin with the last layer.</summary>
    public sealed class ColourLook
    {
        public required TileColour Colour { get; set; }

        public Picture[] Sprites { get; set; } = [];

        public SceneObject[] PFX { get; set; } = [];
    }
}
