using System.Text;

namespace Lumavale.Localisation;

/// <summary>
/// Shows a text of the string tables in the player's language, or a text that is set directly, and lets it fade in character by character. Derived classes
/// decide where the text is shown.
/// </summary>
public abstract partial class UILocLabelBase : Component
{
    /// <summary>Called when more characters have become visible.</summary>
    [NotAuthored]
    public Action? OnCharacterFadeIn { get; set; }

    /// <summary>Whether the text comes from the tables or was set directly.</summary>
    public enum TextUsageTypes
    {
        IsUsingLocString,
        WasSetDirectly,
    }

    public enum CulledTextStates
    {
        HasNoCulledText,
        HasCulledText,
    }

    // ---- What an author fills in ----

    /// <summary>The text to show; 0 for none. A change is shown with the next <see cref="Refresh"/>.</summary>
    [Authored("Text")]
    public LocID AssignedText { get; set; } = 0;

    [Authored("FontStyle")]
    public LocalisationTextDisplayStyleTypes AssignedFontStyle { get; set; }

    /// <summary>The values for the placeholders of the text.</summary>
    [Authored("Substitutions")]
    public LocSubstring[]? LocSubstituteStrings { get; set; } = [];

    /// <summary>The colours of the marked words in the text.</summary>
    [Authored("Highlights")]
    public Color[]? HighlightedTextColours { get; set; } = [];

    /// <summary>The effects that tags in the text can use, and the speeds of the fade-in.</summary>
    [Authored("Effects")]
    public TextMeshEffectSet? TextMeshEffects { get; set; }

    /// <summary>False to keep the text that the label was authored with.</summary>
    public bool LocaliseText { get; set; } = true;

    public bool ForceUpperCase { get; set; }

    // ---- What it shows now ----

    [NotAuthored]
    public TextUsageTypes TextUsageType { get; set; }

    /// <summary>The text that was last looked up or set directly.</summary>
    protected string ShownText { get; private set; } = "";

    /// <summary>The text to show. A change is shown at once.</summary>
    [NotAuthored]
    public LocID? AssignedLocID
    {
        get => AssignedText;
        set
        {
            AssignedText = (int)value;
            TextUsageType = TextUsageTypes.IsUsingLocString;
            Refresh();
        }
    }

    public void Set(int locHashId) => Set(locHashId, substrings: null, highlightedTextColours: null);

    public void Set(LocID? locId) => Set(locId, substrings: null, highlightedTextColours: null);

    public void Set(LocID? locId, LocSubstring[]? substrings) => Set(locId, substrings, null);

    public void Set(LocID? locId, Color[]? highlightedTextColours) => Set(locId, null, highlightedTextColours);

    public void Set(LocStruct text) => Set(text.locId, text.locSubstrings, text.highlightedTextColours);

    /// <summary>Shows a text of the tables. Nothing happens when both arrays are given, and text, substitutions and colours are the same as before.</summary>
    public void Set(LocID? locId, LocSubstring[]? substrings, Color[]? highlightedTextColours)
    {
        int hash = locId;
        if (hash == AssignedText.locId && DoArraysHaveMatchingContents(LocSubstituteStrings, substrings)
            && DoArraysHaveMatchingContents(HighlightedTextColours, highlightedTextColours))
            return;
        LocSubstituteStrings = substrings;
        AssignedText = hash;
        HighlightedTextColours = highlightedTextColours;
        TextUsageType = TextUsageTypes.IsUsingLocString;
        ShownText = "";
        Refresh();
    }

    /// <summary>Shows a number, formatted for the player's language.</summary>
    public void SetNumber(long number) => Set("Value", [LocSubstring.Number(number)]);

    public void SetSubstituteStrings(LocSubstring substituteString) => SetSubstituteStrings([substituteString]);

    public void SetSubstituteStrings(LocSubstring[]? substituteStrings)
    {
        if (DoArraysHaveMatchingContents(LocSubstituteStrings, substituteStrings)) return;
        LocSubstituteStrings = substituteStrings;
        Refresh();
    }

    public void SetHighlightedTextColours(Color[]? highlightedTextColours)
    {
        if (DoArraysHaveMatchingContents(HighlightedTextColours, highlightedTextColours)) return;
        HighlightedTextColours = highlightedTextColours;
        Refresh();
    }

    /// <summary>
    /// Shows the same text in every language. It can contain markup, so a name that was typed by somebody must go through <see cref="TextMarkup.Escape"/>
    /// first.
    /// </summary>
    public void SetTextDirectly(string? text)
    {
        text ??= "";
        if (text == ShownText) return;
        ShownText = text;
        TextUsageType = TextUsageTypes.WasSetDirectly;
        Refresh();
        SetTextContent(text, false);
        if (textState == TextStates.FadingIn) RestartFadeIn();
    }

    /// <summary>Looks the text up again and shows it, unless it was set directly.</summary>
    public virtual void Refresh()
    {
        if (!IsTextInitialised) Init();
        if (FadeInText)
        {
            SetTextContent(ShownText, false);
            textState = TextStates.FadingIn;
            RestartFadeIn();
        }
        if (TextUsageType == TextUsageTypes.WasSetDirectly) return;
        if (AssignedText.locId != 0)
        {
            ShownText = GetSanitisedText();
            SetTextContent(ShownText, LocManager.IsLanguageRightToLeft() && !Ascii.IsValid(ShownText));
            if (textState == TextStates.FadingIn) RestartFadeIn();
        }
        else if (IsTextInitialised)
        {
            textState = TextStates.AllTextShown;
            ShownText = "";
            SetTextContent("", false);
        }
    }

    /// <summary>Suggests how to split a text that doesn't fit, to show it in two parts.</summary>
    public virtual CulledTextResolutionChart GetCulledTextResolutionChart() => new(ShownText, ShownText, ShownText, "");

    protected override void OnCreate()
    {
        if (IsTextInitialised) return;
        Init();
        ApplyFontOverride();
    }

    protected override void OnEnable() => Refresh();

    protected override void OnStart() => Refresh();

    protected override void OnLateUpdate() => UpdateTextFadeIn();

    // ---- What the text is shown on ----

    [NotAuthored]
    public abstract Color TextColour { get; set; }

    [NotAuthored]
    public virtual float CharacterSpacing { get; set; }

    [NotAuthored]
    public virtual float WordSpacing { get; set; }

    [NotAuthored]
    public virtual float LineSpacing { get; set; }

    [NotAuthored]
    public virtual float ParagraphSpacing { get; set; }

    [NotAuthored]
    public virtual float FontSize { get => 0; set { } }

    public virtual CulledTextStates CulledTextState => CulledTextStates.HasNoCulledText;

    public abstract bool IsTextInitialised { get; }

    public abstract int CharacterCount { get; }

    public abstract void Init();

    protected abstract void SetTextContent(string text, bool shouldRenderRightToLeft);

    /// <summary>Lets the text run over the edge of its box, so that nothing is cut off.</summary>
    protected abstract void ForceTextExpansion();

    /// <summary>Uses the font that the current language needs, if it is loaded.</summary>
    protected abstract void ApplyFontOverride();

    // ---- Helpers ----

    /// <summary>
    /// The text in the current language. When it is missing, this is logged, and a development build shows the reason; other builds show the English text.
    /// </summary>
    string GetSanitisedText()
    {
        var request = new LocStruct(AssignedText, LocSubstituteStrings, HighlightedTextColours);
        if (LocManager.TryGetTextViaLocHashID(request, out string text) == LocManager.LocStatus.Success) return text;
        LocalisationOverrides.Debug.LogWarning($"'{PathOf(Object)}' => {text}");
        if (LocalisationOverrides.Debug.IsDevelopmentBuild)
        {
            ForceTextExpansion();
            return text;
        }
        return LocManager.TryGetTextViaLocHashID(request, LocLanguages.English, out text) == LocManager.LocStatus.Success ? text : "";
    }

    static string PathOf(SceneObject target) => target.Parent == null ? target.Name : $"{PathOf(target.Parent)}/{target.Name}";

    /// <summary>True for two different arrays with equal elements. The same array is never a match, because its elements may have changed since.</summary>
    protected static bool DoArraysHaveMatchingContents<T>(T[]? a, T[]? b)
    {
        if (a == null || b == null || a == b) return false;
        return a.AsSpan().SequenceEqual(b);
    }
}

/// <summary>A text that didn't fit its box, and a suggestion how to split it at the end of a word: one part to show now, and one to show next.</summary>
public readonly record struct CulledTextResolutionChart(
    string FullTextToBeDisplayed, string TextThatWasDisplayed, string SuggestedTextToDisplayThisRound, string SuggestedTextToDisplayNextRound);
