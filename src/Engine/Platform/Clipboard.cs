namespace Lumavale.Engine;

/// <summary>The machine's clipboard while there is a window, else one inside the program.</summary>
public static class Clipboard
{
    static string own = "";

    /// <summary>Set by a window for as long as it is open.</summary>
    internal static (Func<string> Read, Action<string> Write)? Machine { get; set; }

    public static string Text
    {
        get => Machine?.Read() ?? own;
        set
        {
            own = value;
            Machine?.Write(value);
        }
    }
}
