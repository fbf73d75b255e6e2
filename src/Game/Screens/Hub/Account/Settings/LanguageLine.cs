namespace Lumavale.Screens.Hub;

/// <summary>A line in the list of languages. Only the current language has a tick.</summary>
public sealed class LanguageLine : Component
{
    public required UIImage Icon { get; set; }
    public required UILocLabelTextMesh Label { get; set; }
    public required UIButton Button { get; set; }
    public required SceneObject Tick { get; set; }
}
