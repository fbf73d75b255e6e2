namespace Lumavale.Match3.View;

/// <summary>A tile that changes its picture once no goal needs it.</summary>
public class GoalCompleteSprite_TileViewArchetype : Sprite_TileViewArchetype<Tile, SpriteRenderer_TileViewData>
{
    public Picture? NormalSprite { get; set; }

    public Picture? GoalCompleteSprite { get; set; }

    public Color Color { get; set; } = Color.White;

    protected override Picture? GetSprite(Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController) =>
        boardController.BoardState.TileRequiredForGoal(tile) ? NormalSprite : GoalCompleteSprite;

    protected override Color GetColour(Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController) => Color;
}
