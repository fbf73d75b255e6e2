namespace Lumavale.Events;

/// <summary>Announces a cascade, and explains it. Closing it leads to the ladder.</summary>
public sealed class PNL_CascadeEventInfo : CascadeEventPopup
{
    public required UILocLabelTextMesh popupBody;
    public UIImage[] TargetIcons { get; set; } = [];

    protected override string ScreenType => "cascade_info";

    public override void SetupEventPopup(CascadeEventScriptable _eventScriptable)
    {
        base.SetupEventPopup(_eventScriptable);
        var data = _eventScriptable.GetCurrentEventData();
        var text = _eventScriptable.ByTarget<LocID>("Cascade_Collect", "Cascade_Make");
        popupBody.Set(text, [LocSubstring.Number(_eventScriptable.GetNextReward().requiredPoints), data.currencyName]);
        foreach (var icon in TargetIcons) icon.Picture = data.eventIcon;
    }

    public void UI_Close()
    {
        ReportButton("cascade_exit_button", ScreenType);
        UI_ClosePopup_Confirm();
        if (CascadeEventScriptable.Running is { } cascade) UIPanelService.Show(cascade.EventAllRewardsPopup);
    }
}
