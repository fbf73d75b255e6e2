namespace Lumavale.UI;

/// <summary>One showing of a popup: what it says, and who waits for its result.</summary>
public sealed class PopupSettings
{
    /// <summary>Gets the close result. None before the showing is asked for, and after it has ended.</summary>
    public TaskCompletionSource<string>? PopupCompletionSource { get; set; }

    /// <summary>None: the title of the template.</summary>
    public LocStruct? TitleLocStruct { get; set; }

    /// <summary>None: the text of the template.</summary>
    public LocStruct? BodyTextLocStruct { get; set; }

    /// <summary>Runs when the panel shows these settings.</summary>
    public Action<UIPanel>? OnShown { get; set; }

    /// <summary>Gives the result to whoever waits for it, once.</summary>
    internal void End(string closeResult)
    {
        var source = PopupCompletionSource;
        PopupCompletionSource = null;
        source?.TrySetResult(closeResult);
    }
}
