namespace Lumavale.Utilities;

/// <summary>The hash of a text that is the same in every process and on every machine. What stands behind a character 0 doesn't count.</summary>
public static class TextHash
{
    public static int Of(string? text)
    {
        int first = 5381;
        int second = 5381;
        for (int i = 0; i < (text?.Length ?? 0) && text![i] != 0; i++)
        {
            if ((i & 1) == 0) first = unchecked(first * 33 ^ text[i]);
            else second = unchecked(second * 33 ^ text[i]);
        }
        return unchecked(first + second * 1566083941);
    }
}
