namespace Lumavale.Match3.View;

/// <summary>What a flying icon leaves behind it: a template with a <see cref="Trail"/> or particles.</summary>
public sealed class FlyoutPFXTemplates
{
    public Match3FlyoutPFX FlyoutType { get; set; }

    public required SceneObject FXTemplate { get; set; }
}
