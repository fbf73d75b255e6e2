using System.Numerics;

namespace Lumavale.Meta;

/// <summary>Keeps a picture in the middle of the main camera's view, just large enough to cover it.</summary>
public sealed class ScaleFillScreen : Component
{
    /// <summary>Added to the scale, so that no edge shows.</summary>
    const float Spare = .01f;

    /// <summary>The picture's size in pixels, and how many pixels make a unit of the world.</summary>
    public Vector2 ReferenceResolution { get; set; }
    public float ReferencePixelsPerInch { get; set; }

    protected override void OnEnable() => Fit();

    protected override void OnLateUpdate() => Fit();

    void Fit()
    {
        if (Camera.Main?.View is not { } view) return;
        var needed = view.Size / (ReferenceResolution / ReferencePixelsPerInch);
        Object.LocalScale = new Vector2(Math.Max(needed.X, needed.Y) + Spare);
        Object.Position = view.Center;
    }
}
