namespace Lumavale.UI;

public partial class UIPanelService
{
    Queue<PanelID> popupQueue = new();
    int popupRuns;

    /// <summary>
    /// Gives a panel its turn among the popups, which are shown one after another; who waits for it gets the result from the panel.
    /// </summary>
    /// <param name="clearQueue">Cancels all that wait, and shows this one at once, over the one on the screen.</param>
    public void ShowPopup(PanelID popupId, bool clearQueue)
    {
        if (clearQueue)
        {
            popupQueue.Clear();
            foreach (var panel in LoadedPanels.ToArray()) panel.ClearPopupQueue(clearLastEntry: panel.PanelId != popupId);
        }
        popupQueue.Enqueue(popupId);
        if (popupRuns == 0 || clearQueue) RunPopups().Forget(nameof(ShowPopup));
    }

    /// <summary>The panel loses its turns, and those who wait for them are told so.</summary>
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

    /// <summary>Shows one popup until it is closed. False when another run has taken over its panel meanwhile: that one goes on.</summary>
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
            // The panel closes, its caller hears of it, and the next popup gets its turn.
            EngineLog.Exception(error, $"Popup {id}");
            Hide(id);
            return true;
        }
        if (showing?.PopupCompletionSource?.Task is not { } result) return true;
        // Not the result itself: of several who wait for one task only one goes on at once, and that is the caller.
        await result.ContinueWith(static _ => { }, default, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        if (panel.VisiblePopupSettings != showing) return false;
        if (result.IsCanceled) Hide(id);
        return true;
    }
}
