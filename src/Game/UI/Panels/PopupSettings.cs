namespace Lumavale.UI;

/// <summary>One showing of a popup: its texts, and who waits for its result.</summary>
public sealed class PopupSettings
{
    /// <summary>Gets the close result. Null before the showing is requested, and after it has ended.</summary>
    public TaskCompletionSource<string>? PopupCompletionSource { get; set; }

    /// <summary>Null for the title of the template.</summary>
    public LocStruct? TitleLocStruct { get; set; }

    /// <summary>Null for the text of the template.</summary>
    public LocStruct? BodyTextLocStruct { get; set; }

    /// <summary>Runs when the panel shows these settings.</summary>
    public Action<UIPanel>? OnShown { get; set; }

    /// <summary>Gives the result to the caller that waits for it. Further calls do nothing.</summary>
    internal void End(string closeResult)
    {
        var source = PopupCompletionSource;
        PopupCompletionSource = null;
        source?.TrySetResult(closeResult);
    }
}
