namespace Lumavale.Engine;

/// <summary>Decides where a line may end: after spaces and hyphens, and between most Japanese and Chinese signs. Korean breaks at its spaces.</summary>
static class LineBreaks
{
    // Signs that never begin a line, and signs that never end one.
    const string NotFirst = "、。，．・：；？！゛゜ヽヾゝゞ々ー）］｝〕〉》」』】’”…‥％ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ!?,.:;)]}%";
    const string NotLast = "（［｛〔〈《「『【‘“＄￥([{$¥€";

    // No line begins with these after a space: French puts one before them, other languages before a trail of dots.
    const string NotFirstAfterSpace = "!?:;»…%";

    public static bool IsAllowedAfter(ReadOnlySpan<char> text, int at)
    {
        if (at + 1 >= text.Length) return true;
        char here = text[at];
        char next = text[at + 1];
        if (here is '\u00AD' or '\u200B') return true;
        if (IsSpace(here))
        {
            bool followsQuote = at > 0 && text[at - 1] == '«';
            return !IsSpace(next) && !NotFirstAfterSpace.Contains(next) && !followsQuote;
        }
        if (here is '-' or '–' or '/') return at > 0 && char.IsLetter(text[at - 1]) && char.IsLetter(next);
        bool hasSign = IsSign(here) || IsSign(next);
        if (!hasSign || IsSpace(next)) return false;
        return !NotFirst.Contains(next) && !NotLast.Contains(here);
    }

    /// <summary>True at the space after a full stop or the like, also behind a closing quotation mark.</summary>
    public static bool EndsSentence(ReadOnlySpan<char> text, int at)
    {
        if (!IsSpace(text[at])) return false;
        while (--at >= 0 && "”“’»\u00A0\u202F".Contains(text[at])) { }
        return at >= 0 && ".!?…".Contains(text[at]);
    }

    /// <summary>White space that vanishes at the end of a line.</summary>
    public static bool IsSpace(char c) => c is ' ' or '\t' or '\u3000' || (c is >= '\u2000' and <= '\u200A' && c != '\u2007');

    /// <summary>Kana and ideographs: written without spaces.</summary>
    static bool IsSign(char c) =>
        c is (>= '\u2E80' and < '\u3130') or (>= '\u3190' and < '\uA000')
            or (>= '\uF900' and < '\uFB00') or (>= '\uFF00' and < '\uFFA0')
            or (>= '\uD840' and <= '\uD888'); // the first half of a rare ideograph
}
