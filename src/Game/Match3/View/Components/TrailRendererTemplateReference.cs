namespace Lumavale.Match3.View;

/// <summary>The trails of a line that is drawn to a target. Without any, it is the object's own.</summary>
public sealed class TrailRendererTemplateReference : Component
{
    public List<Trail> TargetTrailRenderers { get; set; } = [];

    protected override void OnCreate()
    {
        if (TargetTrailRenderers.Count == 0 && Get<Trail>() is { } own) TargetTrailRenderers.Add(own);
    }
}
