namespace Lumavale.UI;

public partial class UIPanelService
{
    Queue<PanelID> popupQueue = new();
    int popupRuns;

    /// <summary>
    /// Adds a panel to the queue of popups, which are shown one after another. A caller that waits for the popup gets the result from the panel.
    /// </summary>
    /// <param name="clearQueue">True to cancel all popups that wait, and to show this one at once, over the one on the screen.</param>
    public void ShowPopup(PanelID popupId, bool clearQueue)
    {
        if (clearQueue)
        {
            popupQueue.Clear();
            // The last entry of the popup's own panel is the showing that is asked for here.
            foreach (var panel in LoadedPanels.ToArray()) panel.ClearPopupQueue(clearLastEntry: panel.PanelId != popupId);
        }
        popupQueue.Enqueue(popupId);
        if (popupRuns == 0 || clearQueue) RunPopups().Forget(nameof(ShowPopup));
    }

    /// <summary>Takes the panel out of the queue, and cancels its showings that still wait.</summary>
    public virtual void RemovePanelFromPopupQueue(PanelID id)
    {
        if (!popupQueue.Contains(id)) return;
        popupQueue = new Queue<PanelID>(popupQueue.Where(queued => queued != id));
        loadedPanelLookup.GetValueOrDefault(id)?.ClearPopupQueue(clearLastEntry: true);
    }

    async Task RunPopups()
    {
        popupRuns++;
        try
        {
            while (popupQueue.TryDequeue(out var id))
                if (!await RunPopup(id)) return;
        }
        finally { popupRuns--; }
    }

    /// <summary>Shows one popup until it is closed. False when another run has taken over its panel meanwhile; that run then goes on with the queue.</summary>
    async Task<bool> RunPopup(PanelID id)
    {
        var panel = LoadOrGetPanel(id);
        if (panel.DropCancelledShowing()) return true;
        panel.QueuedPopupSettings.TryPeek(out var showing);
        try
        {
            Raise(panel);
            panel.ApplyQueuedPopupSettings(() => Show(id));
        }
        catch (Exception error)
        {
            // Close the panel, which also tells its caller, and go on with the next popup.
            EngineLog.Exception(error, $"Popup {id}");
            Hide(id);
            return true;
        }
        if (showing?.PopupCompletionSource?.Task is not { } result) return true;
        // Not "await result": of all that await a task, only one continues immediately, and that must be the caller who asked for the popup.
        await result.ContinueWith(static _ => { }, default, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        if (panel.VisiblePopupSettings != showing) return false;
        if (result.IsCanceled) Hide(id);
        return true;
    }
}
