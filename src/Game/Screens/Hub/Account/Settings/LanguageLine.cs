namespace Lumavale.Screens.Hub;

/// <summary>A language that can be chosen, with a tick on the one that is.</summary>
public sealed class LanguageLine : Component
{
    public required UIImage Icon { get; set; }
    public required UILocLabelTextMesh Label { get; set; }
    public required UIButton Button { get; set; }
    public required SceneObject Tick { get; set; }
}
