namespace Lumavale.UI;

/// <summary>A tooltip that stays with its target, above or below it as there is room, and closes when the target leaves the boundary.</summary>
public sealed class FollowTransform : Component
{
    public UIRect? boundary;
    /// <summary>Their positions are the two that the tooltip can take.</summary>
    public SceneObject? belowSceneObjectPositioning, aboveSceneObjectPositioning;
    public UIRect? toolTipMainTransform;
    public UIImage? topArrowImage, bottomArrowImage;

    SceneObject? otherTransform;

    public void SetupFollowTransform(SceneObject target)
    {
        otherTransform = target;
        Follow();
        if (toolTipMainTransform == null || boundary == null) return;
        if (belowSceneObjectPositioning == null || aboveSceneObjectPositioning == null) return;
        toolTipMainTransform.Object.LocalPosition = belowSceneObjectPositioning.LocalPosition;
        bool isAbove = toolTipMainTransform.WorldBounds.Bottom < boundary.WorldBounds.Bottom;
        if (isAbove) toolTipMainTransform.Object.LocalPosition = aboveSceneObjectPositioning.LocalPosition;
        topArrowImage?.Object.SetActive(!isAbove);
        bottomArrowImage?.Object.SetActive(isAbove);
    }

    protected override void OnLateUpdate() => Follow();

    void Follow()
    {
        if (!otherTransform.Exists()) return;
        Object.Position = otherTransform.Position;
        if (boundary != null && (Object.Position.Y > boundary.WorldBounds.Top || Object.Position.Y < boundary.WorldBounds.Bottom)) Object.SetActive(false);
    }
}
