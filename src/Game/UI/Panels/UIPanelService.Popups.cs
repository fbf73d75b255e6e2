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

    /// <summary>The panel loses its turns; what it was asked to show stays with it.</summary>
    public virtual void RemovePanelFromPopupQueue(PanelID id)
    {
        if (popupQueue.Contains(id)) popupQueue = new Queue<PanelID>(popupQueue.Where(queued => queued != id));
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
        PopupSettings? showing = null;
        try
        {
            Show(id);
            panel.ApplyQueuedPopupSettings();
            showing = panel.VisiblePopupSettings;
            await panel.WaitPopupAsync();
        }
        catch (Exception error)
        {
            // Whatever went wrong: the panel closes, its caller hears of it, and the next popup gets its turn.
            if (error is not OperationCanceledException) EngineLog.Exception(error, $"Popup {id}");
            if (showing == null || panel.VisiblePopupSettings == showing) Hide(id);
        }
        return showing == null || panel.VisiblePopupSettings == showing;
    }
}
