using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Lumavale.Utilities;

/// <summary>Small text operations; those with tags look at spans between an opening and a closing character, which may nest.</summary>
public static class StringExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? text) => string.IsNullOrEmpty(text);

    /// <summary>The first lines, up to a number of characters in all. The line that crosses the limit is cut, gets a mark, and is the last one.</summary>
    public static IEnumerable<string> CutTo(this IEnumerable<string> lines, int characters, Func<string, string> markFor)
    {
        foreach (string line in lines)
        {
            yield return line.Length <= characters ? line : line[..characters] + markFor(line);
            characters -= line.Length;
            if (characters < 0) yield break;
        }
    }

    public static bool ContainsChar(this string text, char character) => text.Contains(character);

    /// <summary>The text without its tags and all that is in them. A tag that is never closed stays.</summary>
    public static string RemoveInsideTag(this string text, char opening, char closing)
    {
        var kept = new StringBuilder(text.Length);
        int depth = 0;
        int start = 0;
        foreach (char character in text)
        {
            if (character == opening)
            {
                if (depth == 0) start = kept.Length;
                depth++;
            }
            kept.Append(character);
            if (character != closing || depth == 0) continue;
            depth--;
            if (depth == 0) kept.Length = start;
        }
        return kept.ToString();
    }

    /// <summary>Replaces each tag, inner ones first, by what the function makes of the text inside it.</summary>
    public static string ModifyTags(this string text, char opening, char closing, Func<string, string> modify)
    {
        var open = new Stack<int>();
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == opening) open.Push(i);
            else if (text[i] == closing && open.TryPop(out int start))
            {
                string changed = modify(text[(start + 1)..i]);
                text = text[..start] + changed + text[(i + 1)..];
                // The last new character is read again: it may close the tag around this one.
                i = start + Math.Max(changed.Length - 1, 0) - 1;
            }
        }
        return text;
    }

    /// <summary>
    /// Walks back from the end (or from <paramref name="startIndex"/>) to the given occurrence of a character outside all tags;
    /// -1 when there is none. Opening and closing characters are given as two sets.
    /// </summary>
    public static int FindLastIndexNotInsideTag(
        this string text, char find, string opening, string closing, int startIndex = -1, int occurrence = 1)
    {
        int depth = 0;
        for (int i = startIndex == -1 ? text.Length - 1 : startIndex; i >= 0; i--)
        {
            if (closing.Contains(text[i])) depth++;
            if (opening.Contains(text[i])) depth--;
            if (text[i] == find && depth == 0 && --occurrence == 0) return i;
        }
        return -1;
    }
}
