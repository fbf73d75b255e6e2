using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3.View;

/// <summary>A rocket power-up that goes off: it shows the power-up's own picture, plays the launch, and holds the pieces that then fly to all sides.</summary>
public sealed class RocketLaunchPFX : Component
{
    public Sprite? RootBombSpriteRenderer { get; set; }

    [field: MaybeNull]
    public SceneObject LeftPen { get => field ?? throw Missing("leftPen"); set; }

    [field: MaybeNull]
    public SceneObject RightPen { get => field ?? throw Missing("rightPen"); set; }

    [field: MaybeNull]
    public SceneObject TopPen { get => field ?? throw Missing("topPen"); set; }

    [field: MaybeNull]
    public SceneObject BottomPen { get => field ?? throw Missing("bottomPen"); set; }

    /// <summary>None given: that of the object.</summary>
    [field: MaybeNull]
    public Animator Animator { get => field ??= Get<Animator>() ?? throw new InvalidOperationException("Animator missing from " + Name); set; }

    /// <summary>Of what plays now, in seconds.</summary>
    public float LaunchAnimationTime => Animator.CurrentState?.Length ?? 0;

    /// <summary>From the start, also when the object is used again.</summary>
    public void PlayAnimator()
    {
        if (RootBombSpriteRenderer != null) RootBombSpriteRenderer.Tint = RootBombSpriteRenderer.Tint.WithAlpha(1);
        Animator.Enabled = true;
        Animator.Rebind();
    }

    public void StopAnimator() => Animator.Enabled = false;

    public void TurnInitialRocketOff()
    {
        if (RootBombSpriteRenderer != null) RootBombSpriteRenderer.Tint = RootBombSpriteRenderer.Tint.WithAlpha(0);
    }

    /// <summary>Shows what the power-up shows.</summary>
    public void MatchSprite(SceneObject_TileViewData tileView)
    {
        if (RootBombSpriteRenderer == null) throw new InvalidOperationException("rootBombSpriteRenderer not set on " + Name);
        if (tileView.SceneObject?.GetBelow<Sprite>() is not { } shown) return;
        (RootBombSpriteRenderer.Picture, RootBombSpriteRenderer.FlipX, RootBombSpriteRenderer.FlipY) = (shown.Picture, shown.FlipX, shown.FlipY);
    }

    InvalidOperationException Missing(string pen) => new($"{pen} has not been set on {Name}");
}
