namespace Lumavale.UI;

/// <summary>Shows the labels of the groups that are selected.</summary>
public sealed class TextUIGroupSwapper : BaseUIGroupSwapper
{
    static readonly LocID hours = "Flyout_Hours", minutes = "Flyout_Minutes";

    public SwapGroup[] swapGroups = [];

    public sealed class SwapGroup
    {
        public string groupIdentifier = "";
        public UILocLabelBase[] LocTexts = [];
    }

    /// <param name="locID">None: the labels keep their own texts.</param>
    public void SetText(LocSubstring _substituteString, LocID? locID = null)
    {
        foreach (var label in SelectedLabels)
        {
            if (locID != null) label.Set(locID, [_substituteString]);
            else label.SetSubstituteStrings(_substituteString);
        }
    }

    /// <summary>Says how many, or for how long: in hours where that is a whole number.</summary>
    public void SetTimedText(TimedInfo _timedInfo)
    {
        if (_timedInfo.amount is { } amount) SetText(amount.ToString(), hours);
        else if (_timedInfo.totalMins is { } total) SetText((total % 60 == 0 ? total / 60 : total).ToString(), total % 60 == 0 ? hours : minutes);
    }

    IEnumerable<UILocLabelBase> SelectedLabels =>
        ActiveGroups.SelectMany(selected => Array.Find(swapGroups, group => group.groupIdentifier == selected)?.LocTexts ?? []);

    protected override void RefreshUIGroup()
    {
        foreach (var label in swapGroups.SelectMany(group => group.LocTexts)) label.Object.SetActive(false);
        foreach (var label in SelectedLabels) label.Object.SetActive(true);
    }
}
