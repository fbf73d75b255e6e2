namespace Lumavale.Match3.View;

/// <summary>The trails of a line that is drawn to a target. If none is listed, the object's own trail is used.</summary>
public sealed class TrailRendererTemplateReference : Component
{
    public List<Trail> TargetTrailRenderers { get; set; } = [];

    protected override void OnCreate()
    {
        if (TargetTrailRenderers.Count == 0 && Get<Trail>() is { } own) TargetTrailRenderers.Add(own);
    }
}
