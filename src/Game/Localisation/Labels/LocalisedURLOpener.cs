namespace Lumavale.Localisation;

/// <summary>A link whose address comes from the string tables, so that each language can lead to its own page. A button calls <see cref="OpenURL"/>.</summary>
[NotPatchable]
public sealed class LocalisedURLOpener : UILocLabelBase
{
    string? urlToOpen;

    /// <summary>The address that is opened when the text is empty.</summary>
    public string FallbackUrlToOpen { get; set; } = "";

    public override Color TextColour { get => Color.White; set { } }
    public override bool IsTextInitialised => true;
    public override int CharacterCount => urlToOpen?.Length ?? 0;

    public void OpenURL() => App.OpenAddress(urlToOpen ?? FallbackUrlToOpen);

    public override void Init() { }

    protected override void SetTextContent(string text, bool shouldRenderRightToLeft) => urlToOpen = text == "" ? FallbackUrlToOpen : text;

    protected override void ForceTextExpansion() { }

    protected override void ApplyFontOverride() { }
}
