namespace Lumavale.Localisation;

/// <summary>
/// Changes how some characters of a label look. It runs every frame, and starts each time from the characters as they were laid out, so that its changes
/// don't add up. One effect can be used by any number of labels.
/// </summary>
public abstract class TextMeshEffect : Asset
{
    /// <summary>The effect's tag in a text, without the brackets. Upper and lower case are the same.</summary>
    public string Code { get; set; } = "";

    public bool Bold { get; set; }

    public bool Italic { get; set; }

    /// <summary>True when the characters of this effect fade in at <see cref="FadeInSpeed"/>.</summary>
    public bool OverrideFadeInSpeed { get; set; }

    public UILocLabelBase.FadeInSpeeds FadeInSpeed { get; set; }

    /// <summary>Writes positions and colours into the label's vertices.</summary>
    /// <param name="end">Index after the last character. It can be larger than the length of the text.</param>
    public abstract void ApplyEffect(TextLabel label, int start, int end);

    /// <summary>The text that replaces an opening tag without a closing one; "" to keep the tag. It must not contain the effect's own tag.</summary>
    public virtual string ReplacementString() => "";

    /// <inheritdoc cref="ReplacementString()"/>
    public virtual string ReplacementString(string parameter) => "";

    /// <summary>Sets a colour, and keeps the opacity, which a fade-in may have set.</summary>
    protected static void SetColour(Span<TextVertex> corners, Color colour)
    {
        foreach (ref var corner in corners) corner.Color = colour.WithAlpha(corner.Color.A);
    }
}
