/*
 * Lays up to two sprites per cell over the floor map: a flash, only with EnableFlash, and a
 * gravity arrow. Both are created disabled and transparent. Damage or a match at the cell starts
 * the flash, and a call of FlashGravity starts the arrow. Each effect enables its sprite, fades it
 * and disables it at the end, and both keep their tween in the same field of the cell view.
 */
namespace Lumavale.Match3.View;

/// <summary>The plain floor. A cell can flash when something on it is hit, and show by an arrow where tiles fall.</summary>
public class Standard_CellViewArchetype : OuterTileMap_CellViewArchetype<Cell, StandardCell_CellViewData>
{
    const int GravityOverlayOrder = 15;

    public Picture? FlashSprite { get; set; }

    public Picture? GravitySprite { get; set; }

    public float FlashAlpha { get; set; } = .5f;

    public float FlashDuration { get; set; } = .5f;

    public bool EnableFlash { get; set; }

    public float GravityOverlayDuration { get; set; } = .5f;

    public float GravityOverlayAlpha { get; set; } = .5f;

    /// <summary>Shows the cell's arrow once.</summary>
    public void FlashGravity(Cell cell, StandardCell_CellViewData cellView)
    {
        // The flash uses this field too, so whichever effect still runs on the cell is completed
        // before its tween is replaced.
        cellView.ActiveTween.Complete();
        if (!cellView.GravityOverlay.Exists()) return;
        var overlay = cellView.GravityOverlay;
        overlay.Object.LocalRotation = AngleOf(cell.Gravity);
        overlay.Enabled = true;
        overlay.Tint = overlay.Tint.WithAlpha(0);
        // Fading in and fading out share the duration equally: .5 seconds gives .25 each.
        float half = GravityOverlayDuration / 2;
        cellView.ActiveTween = Tweens.Sequence().Append(overlay.FadeTo(GravityOverlayAlpha, half)).Append(overlay.FadeTo(0, half))
            .OnComplete(() => overlay.Enabled = false);
    }

    protected override void OnCellCreated(Cell cell, StandardCell_CellViewData cellView, BoardController boardController)
    {
        if (!BoardContainer.Exists()) return;
        cellView.SceneObject = new(EnableFlash ? "Flash Cell" : "Gravity Overlay", BoardContainer)
        {
            LocalPosition = BoardUI.BoardToLocalPosition(cell.BoardPosition),
        };
        if (EnableFlash) cellView.SpriteRenderer = AddHidden(cellView.SceneObject, FlashSprite, OrderInLayer + 1);
        // Beside a flash, the arrow gets a child object of its own, so that turning it to the
        // cell's gravity leaves the flash picture unturned.
        var overlay = EnableFlash ? new("Gravity Overlay", cellView.SceneObject) : cellView.SceneObject;
        cellView.GravityOverlay = AddHidden(overlay, GravitySprite, GravityOverlayOrder);
    }

    protected override void OnCellPositionDamaged(Cell cell, StandardCell_CellViewData cellView, BoardController boardController) => FlashCell(cellView);

    protected override void OnCellTileMatched(Cell cell, StandardCell_CellViewData cellView, BoardController boardController) => FlashCell(cellView);

    void FlashCell(StandardCell_CellViewData cellView)
    {
        // Set only if EnableFlash was on when the cell was created; switching it on later gives
        // existing cells no flash.
        if (!cellView.SpriteRenderer.Exists()) return;
        cellView.ActiveTween.Complete();
        var flash = cellView.SpriteRenderer;
        flash.Enabled = true;
        // The last flash faded the alpha to 0, so each new one must set it again before fading
        // out.
        flash.Tint = flash.Tint.WithAlpha(FlashAlpha);
        cellView.ActiveTween = flash.FadeTo(0, FlashDuration).OnComplete(() => flash.Enabled = false);
    }

    static Sprite AddHidden(SceneObject target, Picture? picture, int order)
    {
        var sprite = target.Add<Sprite>();
        sprite.Picture = picture;
        sprite.Order = order;
        sprite.Tint = Color.White.WithAlpha(0);
        sprite.Enabled = false;
        return sprite;
    }

    /// <summary>The arrow is drawn pointing down.</summary>
    static float AngleOf(Direction gravity) => gravity switch { Direction.Up => 180, Direction.Left => 270, Direction.Right => 90, _ => 0 };
}
