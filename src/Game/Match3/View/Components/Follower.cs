namespace Lumavale.Match3.View;

/// <summary>Keeps its object at the place of another one. Rotation and size stay its own.</summary>
public sealed class Follower : Component
{
    public SceneObject? TrackingTransform { get; set; }

    public void FollowObject(SceneObject? target) => TrackingTransform = target;

    protected override void OnLateUpdate()
    {
        if (TrackingTransform.Exists()) Object.Position = TrackingTransform.Position;
    }

    protected override void OnDisable() => TrackingTransform = null;
}
