/*
 * Matches selected names to groups, and switches or fills their labels. Text goes only to labels
 * selected at the time of the call, so a group selected later needs another call.
 */
namespace Lumavale.UI;

/// <summary>Shows the labels of the groups that are selected.</summary>
public sealed class TextUIGroupSwapper : BaseUIGroupSwapper
{
    public SwapGroup[] swapGroups = [];

    public sealed class SwapGroup
    {
        public string groupIdentifier = "";
        public UILocLabelBase[] LocTexts = [];
    }

    /// <param name="locID">Null to keep the labels' own texts.</param>
    public void SetText(LocSubstring _substituteString, LocID? locID = null)
    {
        foreach (var label in SelectedLabels)
        {
            if (locID != null) label.Set(locID, [_substituteString]);
            else label.SetSubstituteStrings(_substituteString);
        }
    }

    public void SetTimedText(TimedInfo _timedInfo)
    {
        foreach (var label in SelectedLabels) _timedInfo.WriteTo(label, "Flyout_Minutes", "Flyout_Hours");
    }

    /// <summary>
    /// Looked up anew on each use. A name without a group gives no labels; of groups with equal
    /// names only the first counts.
    /// </summary>
    IEnumerable<UILocLabelBase> SelectedLabels =>
        ActiveGroups.SelectMany(selected => Array.Find(swapGroups, group => group.groupIdentifier == selected)?.LocTexts ?? []);

    protected override void RefreshUIGroup()
    {
        // Hiding comes first, so a label that a selected and an unselected group share ends up
        // visible.
        foreach (var label in swapGroups.SelectMany(group => group.LocTexts)) label.Object.SetActive(false);
        foreach (var label in SelectedLabels) label.Object.SetActive(true);
    }
}
