namespace Lumavale.Localisation;

/// <summary>Makes its characters bold or italic, or changes the speed at which they fade in. The label does this from the effect's settings.</summary>
public sealed class SimpleTextMeshEffect : TextMeshEffect
{
    public override void ApplyEffect(TextLabel label, int start, int end) { }
}
