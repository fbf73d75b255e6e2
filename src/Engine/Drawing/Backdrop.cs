using System.Numerics;

namespace Lumavale.Engine;

/// <summary>Keeps its object in the main camera's view, and enlarges it where its size doesn't cover the view.</summary>
public sealed class Backdrop : Component
{
    /// <summary>The area that the pictures below its object cover together, in units of the world.</summary>
    public required Vector2 Size { get; set; }

    /// <summary>The point that stays in view when the edges are cut off: (.5, .5) is the middle, (.5, 1) the top.</summary>
    public Vector2 Focus { get; set; } = new(.5f);

    protected internal override void OnEnable() => Fit();

    protected internal override void OnLateUpdate() => Fit();

    void Fit()
    {
        if (Camera.Main is not { } camera) return;
        var view = camera.View;
        var needed = view.Size / Size;
        float scale = Math.Max(1, Math.Max(needed.X, needed.Y));
        Object.Position = view.Center + (new Vector2(.5f) - Focus) * (Size * scale - view.Size);
        Object.Scale = new Vector2(scale);
    }
}
