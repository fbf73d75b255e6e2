using System.Numerics;

namespace Lumavale.UI;

/// <summary>One item of a <see cref="ScrollShrink"/>.</summary>
public sealed class ScrollShrinkItem : Component
{
    static readonly int scaleId = Animator.Hash("Scale");

    /// <summary>Shows the scale by its parameter "Scale"; none: the object itself is scaled.</summary>
    public Animator? anim;

    public void SetScale(float scale)
    {
        if (!Object.ActiveSelf) return;
        if (anim.Exists()) anim.SetFloat(scaleId, scale);
        else Object.LocalScale = new Vector2(scale);
    }
}
