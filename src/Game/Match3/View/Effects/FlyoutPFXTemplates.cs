namespace Lumavale.Match3.View;

/// <summary>The trail of a flying icon: a template with a <see cref="Trail"/> or particles.</summary>
public sealed class FlyoutPFXTemplates
{
    public Match3FlyoutPFX FlyoutType { get; set; }

    public required SceneObject FXTemplate { get; set; }
}
