namespace Lumavale.Engine;

/// <summary>The machine's clipboard while there is a window, else one inside the program.</summary>
public static class Clipboard
{
    static string ownText = "";

    /// <summary>Set by a window for as long as it is open.</summary>
    internal static (Func<string> Read, Action<string> Write)? Machine { get; set; }

    public static string Text
    {
        get => Machine?.Read() ?? ownText;
        set
        {
            ownText = value;
            Machine?.Write(value);
        }
    }
}
