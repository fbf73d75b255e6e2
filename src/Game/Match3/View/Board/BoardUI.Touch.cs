using System.Numerics;

namespace Lumavale.Match3.View;

// Answers a touch before any tile moves: the tile under the mouse is lighter, and the touched one leans the way the finger goes.
public sealed partial class BoardUI
{
    /// <summary>Share of the finger's way that the tile goes.</summary>
    const float LeanShare = .7f;

    /// <summary>The longest way that the tile goes, in cells.</summary>
    const float LongestLean = .32f;

    /// <summary>How fast the tile follows, per second.</summary>
    const float LeanSpeed = 32;

    Tile? leaningTile;
    Vector2 lean, touchedPixel, touchedScreen;
    SceneObject? litObject;

    /// <summary>Where the touch began. It is kept as a pixel, so that a view that moves below a resting finger makes no drag.</summary>
    Vector2 TouchStart => Camera.Main!.ToWorld(touchedPixel);

    /// <summary>The touched tile follows the finger a little; when the finger lets go, it comes back.</summary>
    void LeanTowards(Vector2 finger)
    {
        var touched = TouchDownCell is { } cell ? Board.Tiles[cell] : null;
        if (touched is not { CanSwap: true, TileArchetype.SwapType: not TileSwapType.Fixed }) touched = null;
        if (touched != null && touched != leaningTile)
        {
            leaningTile = touched;
            lean = default;
        }
        if (leaningTile == null) return;

        var way = touched == null ? default : LeanShare * (finger - TouchStart);
        way *= Math.Abs(way.X) > Math.Abs(way.Y) ? Vector2.UnitX : Vector2.UnitY;
        var wanted = Vector2.Clamp(way, new(-LongestLean), new(LongestLean));
        lean = Vector2.Lerp(wanted, lean, MathF.Exp(-LeanSpeed * Time.Delta));
        if (GetTileViewData(leaningTile) is TweenTransform_TileViewData view) Place(leaningTile, view);
        if (touched == null && lean.Length() < .01f) leaningTile = null;
    }

    /// <summary>Ends the lean. The tile's next movement begins where the player sees the tile.</summary>
    void EndLean(ActiveTileView view)
    {
        if (view.Piece != leaningTile) return;
        if (view.ViewData is TweenTransform_TileViewData shown) shown.Position += lean;
        leaningTile = null;
    }

    void LightUp(Tile? tile)
    {
        var shown = (GetTileViewData(tile) as SceneObject_TileViewData)?.SceneObject;
        if (shown == litObject) return;
        if (litObject.Exists()) PressFeel.LightUp(litObject, false);
        if (shown.Exists()) PressFeel.LightUp(shown, true);
        litObject = shown;
    }
}
