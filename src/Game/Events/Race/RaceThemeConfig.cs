using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>One look of the race. Pictures go by their names in the theme's folders.</summary>
public sealed class RaceThemeConfig : RemoteEventThemeInfo
{
    public LocID Title { get; set; } = 0;

    /// <summary>The pieces that count.</summary>
    public TileColour RequiredColour { get; set; }

    /// <summary>What these pieces look like while a race runs; without both they stay as they are.</summary>
    public string NewTileSprite { get; set; } = "";
    public string NewTileShadowSprite { get; set; } = "";

    /// <summary>Rises with the points in a level; none: the piece itself.</summary>
    public string FlyoutSprite { get; set; } = "";

    public PanelID MainPanelID { get; set; }
    public PanelID PromoPanelID { get; set; }
    public PanelID GiftboxPanelID { get; set; }
    public PanelID InfoPanelID { get; set; }
    public PanelID FTUEPanelID { get; set; }

    /// <summary>Its root is a <see cref="RaceEventMatch3Points"/>.</summary>
    public SceneObject? GainPtsObj { get; set; }

    /// <summary>What the warning before giving up calls the points.</summary>
    public LocID? LosePointsLoc { get; set; }
}
