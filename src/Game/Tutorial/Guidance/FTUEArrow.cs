using System.Numerics;

namespace Lumavale.Tutorial;

/// <summary>An arrow that nods at its target from above or below, and stays with it.</summary>
public sealed class FTUEArrow : Component
{
    public enum ArrowPosition { None, AboveDarkenatorTarget, BelowDarkenatorTarget }

    SceneObject? target;
    /// <summary>The distance from the target; without a target, the place in the world.</summary>
    Vector2 offset;

    /// <summary>Holds the picture at some distance from the point.</summary>
    public required UIRect arrowOffsetRT;
    public required UIImage arrowImage;
    public required Picture upArrow, downArrow;

    public void ShowOnTarget(SceneObject followed, ArrowPosition position, Vector2 by, Vector2 scale)
    {
        target = followed;
        offset = by;
        Object.LocalScale = scale;
        SetUpArrowForRotation(position);
    }

    public void ShowOnTarget(Box area, ArrowPosition position, Vector2 by)
    {
        target = null;
        offset = area.Center + by;
        SetUpArrowForRotation(position);
    }

    public void SetUpArrowForRotation(ArrowPosition position)
    {
        bool belongsAbove = position == ArrowPosition.AboveDarkenatorTarget;
        arrowImage.Picture = belongsAbove ? downArrow : upArrow;
        bool liesAbove = arrowOffsetRT.AnchoredPosition.Y >= 0;
        if (liesAbove != belongsAbove) FlipArrowYOffset();
        Object.SetActive(position != ArrowPosition.None);
    }

    public void FlipArrowYOffset() => arrowOffsetRT.AnchoredPosition *= new Vector2(1, -1);

    public void Hide() => Object.SetActive(false);

    protected override void OnLateUpdate()
    {
        if (target == null || target.Exists()) Object.Position = (target?.Position ?? default) + offset;
    }
}
