namespace Lumavale.Match3.View;

public class BrainFog_CellViewArchetype : Sprite_CellViewArchetype<BrainFog_Cell, SpriteRenderer_CellViewData>
{
    public Picture? BrainFogSprite { get; set; }

    protected override Picture? GetSprite(BrainFog_Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController) =>
        cell.FogActive ? BrainFogSprite : null;
}
