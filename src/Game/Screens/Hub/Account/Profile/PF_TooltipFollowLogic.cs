using System.Numerics;

namespace Lumavale.Screens.Hub;

/// <summary>A tooltip that follows an item of a list, on the side where the list has room. The next touch hides it.</summary>
public sealed class PF_TooltipFollowLogic : Component
{
    /// <summary>Authored above the item and to its right; mirrored for the other sides.</summary>
    public required SceneObject Bubble { get; set; }
    public required UILocLabelTextMesh Label { get; set; }

    SceneObject? followingTarget;

    public void Show(SceneObject target, UIRect boundary, LocStruct text)
    {
        followingTarget = target;
        var middle = boundary.WorldBounds.Center;
        bool isFarRight = target.Rect!.WorldBounds.Left > middle.X;
        var side = new Vector2(isFarRight ? -1 : 1, middle.Y > target.Position.Y ? 1 : -1);
        Bubble.LocalScale = side;
        Label.Object.LocalScale = side;
        Label.Set(text);
        Object.SetActive(true);
        OnLateUpdate();
    }

    protected override void OnLateUpdate()
    {
        if (followingTarget.Exists()) Object.Position = followingTarget.Position;
        // The press that has opened it ends in the same frame, and must not close it.
        if (Input.Pressed is { WentUp: false }) Object.SetActive(false);
    }
}
