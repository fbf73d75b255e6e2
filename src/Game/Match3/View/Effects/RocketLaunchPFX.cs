namespace Lumavale.Match3.View;

/// <summary>A rocket power-up that goes off: it shows the power-up's own picture, plays the launch, and holds the pieces that then fly to all sides.</summary>
public sealed class RocketLaunchPFX : Component
{
    public Sprite? RootBombSpriteRenderer { get; set; }

    public SceneObject? LeftPen { get; set; }

    public SceneObject? RightPen { get; set; }

    public SceneObject? TopPen { get; set; }

    public SceneObject? BottomPen { get; set; }

    /// <summary>The launch's animator. If null, it is the one on this object.</summary>
    public Animator? Animator { get; set; }

    /// <summary>Length of the animator's present state, in seconds.</summary>
    public float LaunchAnimationTime => Launch.CurrentState?.Length ?? 0;

    /// <summary>Returns the piece that flies to this side when the launch is not turned. Throws when it is missing.</summary>
    public SceneObject GetPen(Direction side)
    {
        var (pen, name) = side switch
        {
            Direction.Left => (LeftPen, "leftPen"),
            Direction.Right => (RightPen, "rightPen"),
            Direction.Up => (TopPen, "topPen"),
            _ => (BottomPen, "bottomPen"),
        };
        return pen ?? throw new InvalidOperationException($"{name} has not been set on {Name}");
    }

    /// <summary>Plays the launch from its start, also when the object is used again.</summary>
    public void PlayAnimator()
    {
        RootBombSpriteRenderer?.SetAlpha(1);
        Launch.Enabled = true;
        Launch.Rebind();
    }

    public void StopAnimator() => Launch.Enabled = false;

    public void TurnInitialRocketOff() => RootBombSpriteRenderer?.SetAlpha(0);

    /// <summary>Shows the power-up's own picture.</summary>
    public void MatchSprite(SceneObject_TileViewData tileView)
    {
        if (RootBombSpriteRenderer == null) throw new InvalidOperationException("rootBombSpriteRenderer not set on " + Name);
        if (tileView.SceneObject?.GetBelow<Sprite>() is not { } shown) return;
        RootBombSpriteRenderer.Picture = shown.Picture;
        RootBombSpriteRenderer.FlipX = shown.FlipX;
        RootBombSpriteRenderer.FlipY = shown.FlipY;
    }

    Animator Launch => Animator ??= Get<Animator>() ?? throw new InvalidOperationException("Animator missing from " + Name);
}
