namespace Lumavale.Events;

/// <summary>One look of the duel.</summary>
public sealed class VersusEventThemeInfo() : RemoteEventThemeInfo("events/duel/button", "events/duel/generic")
{
    public PanelID MainPanelID { get; set; } = UIPanelIds.VersusEventMain;
    public PanelID GiftboxPanelID { get; set; } = UIPanelIds.VersusEventGiftbox;
    public PanelID InfoPanelID { get; set; } = UIPanelIds.VersusEventInfo;
    public PanelID Match3EORPanelID { get; set; } = UIPanelIds.VersusEventEOR;

    /// <summary>What the warning before giving up calls the points; it has a place for their number.</summary>
    public LocID LosePointsLoc { get; set; } = "Lose_DuelPoints";

    /// <summary>The key of the template that this warning shows; its root is a <see cref="UI_VersusProgress"/>.</summary>
    public string EndOfRoundLossObject { get; set => field = Existing(value); } = "";
}
