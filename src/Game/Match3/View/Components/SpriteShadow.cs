using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A copy of a sprite, right behind it, that moves out to its offset within half a second: the sprite seems to rise.</summary>
public sealed class SpriteShadow : Component
{
    float progress;

    public required Sprite ParentRenderer { get; set; }

    public required Sprite ThisRenderer { get; set; }

    /// <summary>How far the copy moves, in the world, whichever way the sprite is turned.</summary>
    public Vector2 Offset { get; set; }

    public Curve ShadowCurve { get; set; } = Curve.Linear(0, 0, 1, 1);

    /// <summary>True when the sprite changes its picture while it is seen.</summary>
    public bool UpdateSprite { get; set; }

    /// <summary>Begins again, with the picture that the sprite shows now.</summary>
    public void Setup()
    {
        progress = 0;
        Copy();
    }

    protected override void OnEnable() => Setup();

    protected override void OnLateUpdate()
    {
        progress = Math.Min(1, progress + 2 * Time.Delta);
        Object.Position = ParentRenderer.Object.Position + Math.Clamp(ShadowCurve.Evaluate(progress), 0, 1) * Offset;
        Object.Rotation = ParentRenderer.Object.Rotation;
        if (UpdateSprite) Copy();
    }

    void Copy()
    {
        ThisRenderer.Picture = ParentRenderer.Picture;
        ThisRenderer.Order = ParentRenderer.Order - 1;
    }
}
