using System.Numerics;

namespace Lumavale.UI;

/// <summary>One item of a <see cref="ScrollShrink"/>.</summary>
public sealed class ScrollShrinkItem : Component
{
    static readonly int scaleId = Animator.Hash("Scale");

    /// <summary>Gets the scale in its parameter "Scale". Null to scale the object itself.</summary>
    public Animator? anim;

    /// <summary><see cref="ScrollShrink"/> doesn't call this: it always scales the object itself.</summary>
    public void SetScale(float scale)
    {
        if (!Object.ActiveSelf) return;
        if (anim.Exists()) anim.SetFloat(scaleId, scale);
        else Object.LocalScale = new Vector2(scale);
    }
}
