namespace Lumavale.UI;

/// <summary>The groups of panels that are shown, hidden or read together.</summary>
public static class UIPanelTags
{
    public static readonly PanelTag HubWorld = "HubWorld";
    /// <summary>Panels that the player can open from the hub. They are read ahead while the hub is idle.</summary>
    public static readonly PanelTag FromHub = "FromHub";
    public static readonly PanelTag Loading = "Loading";
    /// <summary>Panels of a level. They are read ahead while the board rests.</summary>
    public static readonly PanelTag Match3 = "Match3";
    public static readonly PanelTag Match3UI = "Match3 UI";
    public static readonly PanelTag Match3Popups = "Match3 Popups";
    public static readonly PanelTag TasksMenu = "TasksMenu";
    public static readonly PanelTag Narrative = "Narrative";
    /// <summary>Panels that a new player sees after Tilda's welcome. They are read ahead while she waits for a tap.</summary>
    public static readonly PanelTag Welcome = "Welcome";
}
