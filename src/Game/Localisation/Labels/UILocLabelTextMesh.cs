namespace Lumavale.Localisation;

/// <summary>
/// The label that nearly every screen uses. It shows its text on the <see cref="TextLabel"/> of the same object, with effects, a fade-in character by
/// character, and scrolling for languages that need it.
/// </summary>
public sealed partial class UILocLabelTextMesh : UILocLabelBase
{
    TextLabel? textMesh;
    (Font? Font, float? Size, TextStyle? Style) original;
    bool isInitialised;

    /// <summary>Chooses one of the language's three materials for the label.</summary>
    public LocManager.FontStyles TranslatedFontStyle { get; set; } = LocManager.FontStyles.Stroked;

    /// <summary>The label that draws the text. Screens change its colour, size and other settings here.</summary>
    public TextLabel TextMesh
    {
        get
        {
            if (!textMesh.Exists()) textMesh = Get<TextLabel>();
            return textMesh!;
        }
    }

    public override Color TextColour { get => TextMesh.Color; set => TextMesh.Color = value; }
    public override float FontSize { get => TextMesh.Size; set => TextMesh.Size = value; }
    public override float CharacterSpacing { get => TextMesh.CharacterSpacing; set => TextMesh.CharacterSpacing = value; }
    public override float WordSpacing { get => TextMesh.WordSpacing; set => TextMesh.WordSpacing = value; }
    public override float LineSpacing { get => TextMesh.LineSpacing; set => TextMesh.LineSpacing = value; }
    public override float ParagraphSpacing { get => TextMesh.ParagraphSpacing; set => TextMesh.ParagraphSpacing = value; }
    public override bool IsTextInitialised => isInitialised;
    public override int CharacterCount => TextMesh.Text.Length;
    public override CulledTextStates CulledTextState =>
        TextMesh.Layout.FirstOverflowing >= 0 ? CulledTextStates.HasCulledText : CulledTextStates.HasNoCulledText;

    public override void Init()
    {
        if (TextMesh == null) throw new InvalidOperationException($"Could not find Text component attached to '{Name}'");
        original = (TextMesh.OwnFont, TextMesh.OwnSize, TextMesh.Style);
        isInitialised = true;
    }

    public override void Refresh()
    {
        base.Refresh();
        if (TextUsageType == TextUsageTypes.IsUsingLocString && CurrentScrollSettings.ScrollType != AutoScrollSelectType.DontScroll) StartScrolling();
        else StopScrolling();
    }

    protected override void SetTextContent(string text, bool shouldRenderRightToLeft)
    {
        if (!LocaliseText) return;
        string parsed = ParseTextEffects(text);
        string shown = ForceUpperCase ? UpperCaseOutsideTags(parsed) : parsed;
        bool hadTags = parsed != text;
        if (!hadTags && shown == TextMesh.Text) return;
        TextMesh.Text = shown;
        TextMesh.RightToLeft = shouldRenderRightToLeft;
        if (TextState == TextStates.AllTextShown) ShowFullTextFadeIn();
    }

    protected override void ForceTextExpansion() => (TextMesh.Wraps, TextMesh.Overflow) = (true, TextOverflow.Overflow);

    protected override void ApplyFontOverride()
    {
        var info = LocManager.Instance.GetTextMeshLocDisplayStyleInfoOrDefault(AssignedFontStyle);
        if (info?.Font.RuntimeAsset is not { } font)
        {
            TextMesh.OwnFont = original.Font;
            TextMesh.OwnSize = original.Size;
            TextMesh.Style = original.Style;
            return;
        }
        float size = original.Size ?? (original.Style ?? TextStyle.Default).Size;
        TextMesh.OwnFont = font;
        TextMesh.Size = MathF.Truncate(size * info.RichTextFontSizePercentage);
        if (info.MaterialFor(TranslatedFontStyle).RuntimeAsset is { } material) TextMesh.Style = material;
    }

    public override CulledTextResolutionChart GetCulledTextResolutionChart()
    {
        var chart = base.GetCulledTextResolutionChart();
        int culled = Math.Min(TextMesh.Layout.FirstOverflowing, ShownText.Length);
        if (culled < 0) return chart;
        int split = ShownText[..culled].LastIndexOfAny([' ', '\n']);
        if (split < 0) split = culled;
        return chart with
        {
            TextThatWasDisplayed = ShownText[..culled],
            SuggestedTextToDisplayThisRound = ShownText[..split],
            SuggestedTextToDisplayNextRound = ShownText[split..].TrimStart(' ', '\n'),
        };
    }

    /// <summary>Changes everything but tags to upper case, because tags contain names of colours and pictures.</summary>
    static string UpperCaseOutsideTags(string text) => string.Create(text.Length, text, static (target, source) =>
    {
        bool isTag = false;
        for (int i = 0; i < source.Length; i++)
        {
            if (source[i] == '<') isTag = source.IndexOf('>', i) > 0;
            else if (isTag && source[i - 1] == '>') isTag = false;
            target[i] = isTag ? source[i] : char.ToUpperInvariant(source[i]);
        }
    });
}
