namespace Lumavale.Engine;

/// <summary>Finds the order in which the characters of a line stand when some of them are written from right to left.</summary>
static class TextDirection
{
    public static bool IsRightToLeft(char c) => c is (>= '\u0590' and <= '\u08FF') or (>= '\uFB1D' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFC');

    /// <summary>Fills <paramref name="order"/> with the indexes of a line's characters from left to right.</summary>
    public static void Order(ReadOnlySpan<char> line, bool baseIsRightToLeft, Span<int> order)
    {
        // Even levels run from left to right, odd ones from right to left. A higher level stands inside a lower one: a number in Arabic text.
        Span<byte> levels = line.Length <= 512 ? stackalloc byte[line.Length] : new byte[line.Length];
        byte ground = (byte)(baseIsRightToLeft ? 1 : 0);
        byte last = ground;
        byte leftToRight = (byte)(baseIsRightToLeft ? 2 : 0);
        for (int i = 0; i < line.Length; i++)
        {
            order[i] = i;
            if (IsRightToLeft(line[i])) last = levels[i] = 1;
            else if (char.IsLetterOrDigit(line[i])) last = levels[i] = leftToRight;
            else
            {
                // Spaces and marks go with their neighbours where these agree.
                int next = i + 1;
                while (next < line.Length && !IsRightToLeft(line[next]) && !char.IsLetterOrDigit(line[next])) next++;
                byte after = next == line.Length ? ground
                    : IsRightToLeft(line[next]) ? (byte)1
                    : leftToRight;
                levels[i] = after == last ? last : ground;
            }
        }
        // Turns round what lies inside first, and then what lies around it.
        for (int level = 2; level > 0; level--)
            for (int start = 0; start < line.Length; start++)
            {
                int end = start;
                while (end < line.Length && levels[end] >= level) end++;
                order[start..end].Reverse();
                start = end;
            }
    }
}
