namespace Lumavale.Events;

/// <summary>Tells before a level that it counts for the cascade.</summary>
public sealed class CascadePreGameMark : Component
{
    public required SceneObject cascadeEventRootObj;
    public required UIImage Icon { get; set; }

    protected override void OnEnable()
    {
        var cascade = CascadeEventScriptable.Running;
        cascadeEventRootObj.SetActive(cascade != null);
        if (cascade != null) Icon.Picture = cascade.GetCurrentEventData().eventIcon;
    }
}
