using System.Numerics;

namespace Lumavale.Utilities;

public static class UIExtensions
{
    /// <summary>Moves the content so that the element stands in the middle of the view.</summary>
    /// <param name="respectViewportArea">True to keep the content from being pulled past its ends.</param>
    public static void CenterScrollElement(this UIScroll scroll, UIRect element, bool respectViewportArea = true)
    {
        var way = scroll.View.Object.ToLocal(element.Object.ToWorld(element.Area.Center)) - scroll.View.Area.Center;
        scroll.Content.Object.LocalPosition -= new Vector2(scroll.Horizontal ? way.X : 0, scroll.Vertical ? way.Y : 0);
        if (respectViewportArea) scroll.Position = Vector2.Clamp(scroll.Position, Vector2.Zero, Vector2.One);
    }

    /// <summary>The point on the slider's track that belongs to a progress from 0 to 1, in the world or in the coordinates of an object.</summary>
    /// <returns>Null for a slider without a bar.</returns>
    public static Vector2? GetPositionForProgress(this UISlider slider, float progress, SceneObject? toLocal = null)
    {
        if (slider.Bar?.Object.Parent is not { Rect: { } track } parent) return null;
        var area = track.Area;
        var (start, way) = slider.Direction switch
        {
            SliderDirection.Left => (new Vector2(area.Max.X, area.Center.Y), new Vector2(-area.Size.X, 0)),
            SliderDirection.Up => (new Vector2(area.Center.X, area.Min.Y), new Vector2(0, area.Size.Y)),
            SliderDirection.Down => (new Vector2(area.Center.X, area.Max.Y), new Vector2(0, -area.Size.Y)),
            _ => (new Vector2(area.Min.X, area.Center.Y), new Vector2(area.Size.X, 0)),
        };
        var world = parent.ToWorld(start + way * progress);
        return toLocal.Exists() ? toLocal.ToLocal(world) : world;
    }
}
