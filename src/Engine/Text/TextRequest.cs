namespace Lumavale.Engine;

public enum TextAlign { Left, Center, Right }

public enum TextVerticalAlign { Top, Middle, Bottom }

/// <summary>What becomes of text that doesn't fit: it runs on, it is cut at the last whole character, or it ends in "…".</summary>
public enum TextOverflow { Overflow, Cut, Ellipsis }

/// <summary>Everything that decides where the characters of a text stand. Two equal requests have the same layout.</summary>
public readonly record struct TextRequest()
{
    public string Text { get; init; } = "";

    /// <summary>False to show the text exactly as written.</summary>
    public bool IsRich { get; init; } = true;

    public required Font Font { get; init; }
    public int Weight { get; init; } = 600;
    public float Size { get; init; } = 44;

    /// <summary>The text shrinks down to this size until it fits; 0 to never shrink it.</summary>
    public float MinSize { get; init; }

    /// <summary>Where the text stands; a box without size is a point to which it is aligned.</summary>
    public Box Area { get; init; }

    public TextAlign Align { get; init; } = TextAlign.Center;
    public TextVerticalAlign VerticalAlign { get; init; } = TextVerticalAlign.Middle;
    public bool Wraps { get; init; } = true;
    public TextOverflow Overflow { get; init; }
    // Additional space, in hundredths of the font size.
    public float CharacterSpacing { get; init; }
    public float WordSpacing { get; init; }
    public float LineSpacing { get; init; }
    public float ParagraphSpacing { get; init; }

    public bool RightToLeft { get; init; }

    /// <summary>Decides how signs are drawn: some look different from language to language.</summary>
    public string Language { get; init; } = MachineFonts.Language;

    public bool EqualDigits { get; init; }
}
