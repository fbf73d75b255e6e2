namespace Lumavale.UI;

public partial class UIPanelService
{
    readonly Stack<PanelSet> navHistory = new();

    /// <summary>Remembers which panels are active, so that navigation can return to them.</summary>
    public PanelSet PushNavigationState()
    {
        var state = ActivePanels.Clone();
        navHistory.Push(state);
        return state;
    }

    public PanelSet PopNavigationState()
    {
        var state = PeekNavigationState();
        navHistory.Pop();
        return state;
    }

    public PanelSet PeekNavigationState() =>
        navHistory.TryPeek(out var state) ? state : throw new InvalidOperationException("No panel sets pushed to navigation");

    /// <summary>Drops the present state and shows the one before it.</summary>
    public PanelSet NavigateBack()
    {
        PopNavigationState();
        return ShowPanelSetOnly(PeekNavigationState());
    }

    /// <summary>Goes back to the latest state with this panel. When there is none, it shows the first state and leaves the history empty.</summary>
    public PanelSet NavigateBackTo(PanelID id) => NavigateBackTo(state => state.Contains(id), $"No panel found in nav history with id: {id}");

    public PanelSet NavigateBackTo(PanelTag tag) =>
        NavigateBackTo(state => state.Any(id => GetPanel(id).HasTag(tag)), $"No panel found in nav history with tag: {tag}");

    public PanelSet NavigateBackTo(List<PanelTag> tags) =>
        NavigateBackTo(state => state.Any(id => GetPanel(id).HasTag(tags)), "No panel found in nav history with any of the given tags.");

    PanelSet NavigateBackTo(Func<PanelSet, bool> isWanted, string problem)
    {
        PanelSet? found = null;
        while (navHistory.TryPeek(out var state))
        {
            found = state;
            if (isWanted(state)) break;
            navHistory.Pop();
        }
        return ShowPanelSetOnly(found ?? throw new InvalidOperationException(problem));
    }

    public void ClearNavHistory() => navHistory.Clear();

    /// <summary>Shows these panels and hides every other active one.</summary>
    public PanelSet ShowPanelSetOnly(PanelSet set)
    {
        HideActive(isSpared: panel => set.Contains(panel.PanelId));
        return ShowPanelSet(set);
    }

    public PanelSet ShowPanelSet(PanelSet set)
    {
        foreach (var id in set.ToArray()) Show(id); // an open panel opens again
        return set;
    }

    /// <summary>Hides some panels and shows others; one that is in both lists is shown. Returns the first panel shown, else the first hidden.</summary>
    public UIPanel? TransitionMultiple(List<PanelID> toShow, List<PanelID>? toHide = null, bool push = false)
    {
        var shown = new PanelSet(toShow);
        var changed = HideAll([.. new PanelSet(toHide ?? []).Except(shown)]);
        if (shown.Count > 0) changed = ShowAll([.. shown], push: false);
        if (push) PushNavigationState();
        return changed;
    }
}
