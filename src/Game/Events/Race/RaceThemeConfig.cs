using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>One look of the race. Its pictures are given by their names in the theme's folders.</summary>
public sealed class RaceThemeConfig : RemoteEventThemeInfo
{
    public LocID Title { get; set; } = 0;

    /// <summary>The pieces that count.</summary>
    public TileColour RequiredColour { get; set; }

    /// <summary>Picture and shadow of these pieces while a race runs. Unless both exist, the pieces keep their usual look.</summary>
    public string NewTileSprite { get; set; } = "";
    public string NewTileShadowSprite { get; set; } = "";

    /// <summary>Picture that rises with the points in a level; empty for the piece itself.</summary>
    public string FlyoutSprite { get; set; } = "";

    public PanelID MainPanelID { get; set; }
    public PanelID PromoPanelID { get; set; }
    public PanelID GiftboxPanelID { get; set; }
    public PanelID InfoPanelID { get; set; }
    public PanelID FTUEPanelID { get; set; }

    /// <summary>Shows points on the board. Its root is a <see cref="RaceEventMatch3Points"/>.</summary>
    public SceneObject? GainPtsObj { get; set; }

    /// <summary>Text for the points in the warning before giving up.</summary>
    public LocID? LosePointsLoc { get; set; }
}
