using System.Numerics;
using Lumavale.Engine;
using Lumavale.UI;

namespace Lumavale.Playtests;

/// <summary>Something that would answer a click now, and a pixel of the screen at which nothing covers it.</summary>
/// <param name="Name">Its panel and the method that it calls, such as "Match3/Play:UI_StartLevel". If it calls none, the object's name takes the method's place.</param>
public sealed record Touchable(SceneObject Object, Vector2 Point, string Name)
{
    /// <summary>Where a finger tries, in shares of the object's size from its middle.</summary>
    static readonly Vector2[] places = [new(0, 0), new(0, -.4f), new(0, .4f), new(-.4f, 0), new(.4f, 0), new(-.45f, -.45f), new(.45f, .45f)];

    /// <summary>All that there is on the screen, in the order of the scenes.</summary>
    public static List<Touchable> All() =>
        [.. Scenes.Roots.Where(root => root.IsActive).SelectMany(root => root.GetAllBelow<IPointerClick>())
            .Select(each => ((Component)each).Object).Distinct().Select(Of).OfType<Touchable>()];

    /// <summary>Null when the object is switched off, covered or out of sight.</summary>
    public static Touchable? Of(SceneObject target)
    {
        if (UIEvents.IsBlocked || target.Get<UIControl>() is { IsUsable: false }) return null;
        if (Camera.Main is not { } camera || target.Rect is not { } rect) return null;
        foreach (var place in places)
        {
            var point = rect.WorldBounds.Center + place * rect.WorldBounds.Size;
            if (camera.View.Contains(point) && UIEvents.ClickTargetAt(point) == target) return new(target, camera.ToScreen(point), NameOf(target));
        }
        return null;
    }

    public IEnumerable<int> Click() => Gestures.Click(Point);

    public override string ToString() => Name;

    static string NameOf(SceneObject target) =>
        $"{target.GetAbove<UIPanel>()?.PanelId}:{(target.Get<UIButton>()?.OnClick.Calls.Find(call => call.Target is not AudioButton)?.Method ?? target.Name)}";
}
