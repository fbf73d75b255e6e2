namespace Lumavale.Events;

/// <summary>One look of the duel.</summary>
public sealed class VersusEventThemeInfo : RemoteEventThemeInfo
{
    public PanelID MainPanelID { get; set; }
    public PanelID GiftboxPanelID { get; set; }
    public PanelID InfoPanelID { get; set; }
    public PanelID Match3EORPanelID { get; set; }

    /// <summary>Text for the points in the warning before giving up. It has a place for their number.</summary>
    public LocID LosePointsLoc { get; set; } = "Lose_DuelPoints";

    /// <summary>The key of the template that this warning shows; its root is a <see cref="UI_VersusProgress"/>.</summary>
    public string EndOfRoundLossObject { get; set; } = "";
}
