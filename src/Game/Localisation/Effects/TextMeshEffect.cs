namespace Lumavale.Localisation;

/// <summary>
/// Changes how some characters of a label look, while the text itself stays. It runs every frame and always begins with the characters as laid out,
/// so that nothing adds up. One effect serves any number of labels.
/// </summary>
public abstract class TextMeshEffect : Asset
{
    /// <summary>The tag that names it in a text, without its brackets; capitals don't matter.</summary>
    public string Code { get; set; } = "";

    public bool Bold { get; set; }

    public bool Italic { get; set; }

    /// <summary>While the fade-in passes through the characters, it takes <see cref="FadeInSpeed"/>.</summary>
    public bool OverrideFadeInSpeed { get; set; }

    public UILocLabelBase.FadeInSpeeds FadeInSpeed { get; set; }

    /// <summary>Writes places and colours into the label's vertices.</summary>
    /// <param name="end">Behind the last character; it may lie behind the end of the text.</param>
    public abstract void ApplyEffect(TextLabel label, int start, int end);

    /// <summary>What stands in the text in place of a tag that nothing closes; empty for none. It must not hold the effect's own tag.</summary>
    public virtual string ReplacementString() => "";

    /// <inheritdoc cref="ReplacementString()"/>
    public virtual string ReplacementString(string parameter) => "";

    /// <summary>The opacity stays, so that a fade-in goes on.</summary>
    protected static void SetColour(Span<TextVertex> corners, Color colour)
    {
        foreach (ref var corner in corners) corner.Color = colour.WithAlpha(corner.Color.A);
    }
}
