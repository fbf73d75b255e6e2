namespace Lumavale.Localisation;

/// <summary>The effects that the texts of a label can use, and its fade-in speeds in characters a second.</summary>
public sealed class TextMeshEffectSet : Asset
{
    public float SlowFadeInSpeed { get; set; } = 10;

    public float NormalFadeInSpeed { get; set; } = 50;

    public float FastFadeInSpeed { get; set; } = 90;

    public TextMeshEffect?[] Effects { get; set; } = [];
}
