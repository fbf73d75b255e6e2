namespace Lumavale.Localisation;

/// <summary>A label without markup: its <see cref="TextLabel"/> shows the text exactly as it is written. It has no effects and no visible fade-in.</summary>
public sealed class UILocLabelText : UILocLabelBase
{
    (Font? Font, float? Size) original;

    [NotAuthored]
    public TextLabel? TextLabel { get; private set; }

    public override Color TextColour { get => TextLabel!.Color; set => TextLabel!.Color = value; }
    public override float FontSize { get => TextLabel!.Size; set => TextLabel!.Size = MathF.Truncate(value); }
    public override bool IsTextInitialised => TextLabel != null;
    public override int CharacterCount => TextLabel!.Text.Length;

    public override void Init()
    {
        TextLabel = Get<TextLabel>() ?? throw new InvalidOperationException($"Could not find Text component attached to '{Name}'");
        TextLabel.IsRich = false;
        original = (TextLabel.OwnFont, TextLabel.OwnSize);
    }

    protected override void SetTextContent(string text, bool shouldRenderRightToLeft)
    {
        if (LocaliseText) TextLabel!.Text = ForceUpperCase ? text.ToUpperInvariant() : text;
    }

    protected override void ForceTextExpansion() => TextLabel!.Overflow = TextOverflow.Overflow;

    protected override void ApplyFontOverride()
    {
        var info = LocManager.Instance.GetTextLocDisplayStyleInfoOrDefault(AssignedFontStyle);
        TextLabel!.OwnFont = original.Font;
        TextLabel.OwnSize = original.Size;
        if (info?.Font.RuntimeAsset is not { } font) return;
        TextLabel.Font = font;
        TextLabel.Size = MathF.Truncate(TextLabel.Size * info.FontSizePercentage);
    }
}
