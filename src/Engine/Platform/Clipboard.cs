namespace Lumavale.Engine;

/// <summary>The text that is copied from one place to another: the system's while there is a window, else one of our own.</summary>
public static class Clipboard
{
    static string own = "";
    static Func<string?>? read;
    static Action<string>? write;

    public static string Text
    {
        get => read == null ? own : read() ?? "";
        set
        {
            if (write == null) own = value;
            else write(value);
        }
    }

    internal static void Connect(Func<string?>? read, Action<string>? write) => (Clipboard.read, Clipboard.write) = (read, write);
}
