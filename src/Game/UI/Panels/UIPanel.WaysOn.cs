using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;

namespace Lumavale.UI;

/// <summary>Marks a method of a panel without which the player can't go on: some button has to call it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WayOnAttribute : Attribute;

public partial class UIPanel
{
    /// <summary>Until everything on a panel that has just opened, or was about to close, stands where it belongs.</summary>
    const float SecondsToSettle = 1;

    static readonly ConcurrentDictionary<Type, string[]> waysOn = new();

    string[] WaysOn => waysOn.GetOrAdd(GetType(), static type => [.. type.GetMethods().Where(method => method.IsDefined(typeof(WayOnAttribute))).Select(method => method.Name)]);

    EventCall? IScreen.WayOn => WaysOn is [var only] ? new() { Target = this, Method = only } : null;

    /// <summary>
    /// Has a press anywhere, the enter key, the back key and each button that does nothing call what leads on and no button calls: the methods marked with
    /// <see cref="WayOnAttribute"/>, or where a popup has none, its end. Returns what was missing.
    /// </summary>
    internal string[] OpenWaysOn()
    {
        var buttons = Object.GetAllBelow<UIButton>(includeInactive: true);
        var called = CalledBy(buttons);
        string[] missing = WaysOn;
        if (missing.Length > 0) missing = [.. missing.Except(called)];
        else if (CustomCanvas is { LastShownOnTop: true } && this is not IPointerClick && !CalledBy(buttons.Where(IsThere)).Any(way => way.Contains("Close", StringComparison.Ordinal) || way.Contains("Claim", StringComparison.Ordinal))) missing = [nameof(UI_ClosePopup_Cancel)];
        if (missing.Length == 0) return missing;

        if (Object.Get<UIGraphic>() == null) Object.Add<UITouchArea>();
        Object.GetOrAdd<EnterButton>().GoesFirst = true;
        foreach (var button in buttons.Where(button => button.OnClick.Calls.Count == 0).Append(Object.GetOrAdd<UIButton>()).Distinct())
        {
            button.OnClick.Calls.AddRange(missing.Select(way => new EventCall { Target = this, Method = way }));
            button.Object.GetOrAdd<EnterButton>().IsWayOn = true;
        }
        return missing;

        HashSet<string> CalledBy(IEnumerable<UIButton> callers) => [.. callers.SelectMany(button => button.OnClick.Calls).Where(call => call.Target == this).Select(call => call.Method)];

        bool IsThere(UIButton button)
        {
            for (var part = button.Object; part != null && part != Object; part = part.Parent)
                if (!part.ActiveSelf) return false;
            return true;
        }
    }

    /// <summary>Brings onto the screen what leads on and has opened beside it; not to its very edge, where other panels stand.</summary>
    async Task KeepWaysOnInSight()
    {
        if (WaysOn.Length == 0) return;
        int turn = turns;
        await Wait.Seconds(SecondsToSettle);
        await Wait.At(FramePoint.EndOfFrame); // the window may have another size since this frame
        if (turn != turns || !IsOn || Camera.Main is not { } camera) return;
        foreach (var button in Object.GetAllBelow<UIButton>())
            foreach (var call in button.OnClick.Calls)
                if (call.Target == this && Array.IndexOf(WaysOn, call.Method) >= 0 && !camera.View.Contains(button.Object.Rect!.WorldBounds.Center)) BringInto(camera.View, button.Object);
    }

    void BringInto(Box view, SceneObject button)
    {
        Assets.Report(Assets.Locate(Key, $"{button.Name}: It stands outside the screen"));
        var place = button.Rect!.WorldBounds;
        var edge = place.Size / 2 + view.Size / 8;
        button.Position += Vector2.Clamp(place.Center, view.Min + edge, view.Max - edge) - place.Center;
    }
}
