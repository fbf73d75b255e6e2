using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>One look of the race. Pictures go by their names in the theme's folders.</summary>
public sealed class RaceThemeConfig() : RemoteEventThemeInfo("events/race/button", "events/race/generic")
{
    public LocID Title { get; set; } = "Race_Title";

    /// <summary>The pieces that count.</summary>
    public TileColour RequiredColour { get; set; } = TileColour.Red;

    /// <summary>What these pieces look like while a race runs; without both they stay as they are.</summary>
    public string NewTileSprite { get; set; } = "";
    public string NewTileShadowSprite { get; set; } = "";

    /// <summary>Rises with the points in a level; none: the piece itself.</summary>
    public string FlyoutSprite { get; set; } = "";

    public PanelID MainPanelID { get; set; } = UIPanelIds.RaceEventMain;
    public PanelID PromoPanelID { get; set; } = UIPanelIds.RaceEventPromo;
    public PanelID GiftboxPanelID { get; set; } = UIPanelIds.RaceEventGiftbox;
    public PanelID InfoPanelID { get; set; } = UIPanelIds.RaceEventInfo;
    public PanelID FTUEPanelID { get; set; } = UIPanelIds.RaceEventFTUE;

    /// <summary>Its root is a <see cref="RaceEventMatch3Points"/>.</summary>
    public SceneObject? GainPtsObj { get; set; }

    /// <summary>What the warning before giving up calls the points.</summary>
    public LocID? LosePointsLoc { get; set; }
}
