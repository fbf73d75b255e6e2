using System.Numerics;

namespace Lumavale.Tutorial;

/// <summary>
/// A gesture for developers, in every build. It switches <see cref="FTUEService.ForceAltFTUE"/>: tap the screen's corners clockwise from the upper left, then
/// hold the upper left one. The screen flashes white for on, black for off.
/// </summary>
public sealed class AltFTUEDebugToggler : Component
{
    const float CornerShare = .15f, MostPause = 2, HoldSeconds = 2, FlashSeconds = .3f;

    /// <summary>The corners in their order, as shares of the screen; the last one is held.</summary>
    static readonly Vector2[] pattern = [new(0, 1), new(1, 1), new(1, 0), new(0, 0), new(0, 1)];

    int progress;
    double lastTouchTime;

    protected override void OnUpdate()
    {
        var pointers = Input.Pointers;
        for (int i = 0; i < pointers.Count; i++)
        {
            if (pointers[i].WentDown) Touch(pointers[i].Position / Display.Size);
            else if (progress == pattern.Length && pointers[i].IsDown && Time.UnscaledNow - lastTouchTime > HoldSeconds) Toggle().Forget(Name);
        }
    }

    void Touch(Vector2 place)
    {
        if (progress == pattern.Length || Time.UnscaledNow - lastTouchTime > MostPause) progress = 0;
        progress = Vector2.Distance(place, pattern[progress]) < CornerShare ? progress + 1 : 0;
        lastTouchTime = Time.UnscaledNow;
    }

    async Task Toggle()
    {
        progress = 0;
        bool isOn = FTUEService.Instance.ForceAltFTUE != true;
        FTUEService.Instance.ToggleForceAltFTUE(isOn);
        var flash = new SceneObject("Flash", Object) { Layer = "UI" };
        flash.Add<UICanvas>().SortingLayer = SortingLayer.Top;
        flash.Add<UIImage>().Tint = isOn ? Color.White : new Color(0, 0, 0);
        try { await Wait.RealSeconds(FlashSeconds); }
        finally { flash.Destroy(); }
    }
}
