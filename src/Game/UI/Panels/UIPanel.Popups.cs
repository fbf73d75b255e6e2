namespace Lumavale.UI;

/// <summary>
/// A panel as a popup. A caller fills <see cref="CurrentPopupSettings"/>, and then requests a showing. When its turn comes, the panel shows these settings, and
/// the caller gets the word with which it was closed.
/// </summary>
public partial class UIPanel
{
    public const string PopupResult_Cancel = "Cancel", PopupResult_Confirm = "Confirm";

    /// <summary>Settings for the next showing that is requested.</summary>
    [NotAuthored]
    public PopupSettings CurrentPopupSettings { get; set; } = new();

    /// <summary>Showings that were requested and still wait for their turn.</summary>
    public Queue<PopupSettings> QueuedPopupSettings { get; } = new();

    /// <summary>The showing on the screen.</summary>
    internal PopupSettings VisiblePopupSettings { get; private set; } = new();

    /// <summary>Runs the callback when the next showing begins.</summary>
    public UIPanel OnPopupShown(Action<UIPanel> callback)
    {
        CurrentPopupSettings.OnShown = callback;
        return this;
    }

    /// <summary>Shows the panel when its turn comes, and completes with the close result.</summary>
    /// <param name="clearQueue">True to cancel all showings that wait for their turn, and to show the panel at once.</param>
    public Task<string> ShowPopupAsync(bool clearQueue = false, CancellationToken cancellationToken = default)
    {
        // The settings may belong to an earlier showing, which ends now.
        CurrentPopupSettings.PopupCompletionSource?.TrySetResult(PopupResult_Cancel);
        var showing = CurrentPopupSettings;
        CurrentPopupSettings = new PopupSettings();
        showing.PopupCompletionSource = new TaskCompletionSource<string>();
        QueuedPopupSettings.Enqueue(showing);
        // Wait before the showing begins, because it may end at once.
        var result = WaitPopupAsync(cancellationToken, showing);
        UIPanelService.ShowPopup(PanelId, clearQueue);
        return result;
    }

    /// <summary>Like <see cref="ShowPopupAsync"/> for a caller that doesn't wait.</summary>
    public void ShowPopup(Action<string>? onClosed = null, bool clearQueue = false)
    {
        Run().Forget(ToString());

        async Task Run()
        {
            string result = await ShowPopupAsync(clearQueue);
            onClosed?.Invoke(result);
        }
    }

    /// <summary>
    /// Waits for the close result of the given showing, or else of the one on the screen; "" when there is none. Cancelling the token closes the panel, or
    /// keeps it from opening.
    /// </summary>
    public async Task<string> WaitPopupAsync(CancellationToken cancellationToken = default, PopupSettings? overridePopupSettings = null)
    {
        if ((overridePopupSettings ?? VisiblePopupSettings).PopupCompletionSource is not { } source) return "";
        using var registration = cancellationToken.Register(() => source.TrySetCanceled(cancellationToken));
        return await source.Task;
    }

    public void UI_ClosePopup_Confirm() => UIPanelService.Hide(PanelId, PopupResult_Confirm);

    public void UI_ClosePopup_Cancel() => UIPanelService.Hide(PanelId, PopupResult_Cancel);

    public void UI_ClosePopup_Custom(string result) => UIPanelService.Hide(PanelId, result);

    /// <summary>Shows the texts and pictures of the settings.</summary>
    protected virtual void ApplyPopupSettings(PopupSettings settings) { }

    /// <summary>Begins the oldest showing that waits. The showing that it replaces ends with "Cancel".</summary>
    /// <param name="show">Opens the panel. It is called after <see cref="VisiblePopupSettings"/> is set, so that a panel which closes itself at once ends the
    /// right showing.</param>
    public void ApplyQueuedPopupSettings(Action? show = null)
    {
        if (!QueuedPopupSettings.TryDequeue(out var next))
        {
            show?.Invoke();
            return;
        }
        var replaced = VisiblePopupSettings;
        VisiblePopupSettings = next;
        replaced.End(PopupResult_Cancel);
        show?.Invoke();
        if (next.PopupCompletionSource == null) return; // the panel was closed at once
        ApplyPopupSettings(next);
        next.OnShown?.Invoke(this);
    }

    /// <summary>Cancels the showings that wait for their turn.</summary>
    /// <param name="clearLastEntry">True to cancel the newest one, too.</param>
    public void ClearPopupQueue(bool clearLastEntry)
    {
        while (QueuedPopupSettings.Count > (clearLastEntry ? 0 : 1)) QueuedPopupSettings.Dequeue().PopupCompletionSource?.TrySetCanceled();
    }

    /// <summary>Removes the oldest showing that waits if its caller has cancelled it; true when it was removed.</summary>
    internal bool DropCancelledShowing() =>
        QueuedPopupSettings.TryPeek(out var next) && next.PopupCompletionSource!.Task.IsCompleted && QueuedPopupSettings.TryDequeue(out _);
}
