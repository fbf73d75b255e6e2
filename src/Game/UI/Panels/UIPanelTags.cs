namespace Lumavale.UI;

/// <summary>The groups of panels that are shown, hidden or read together.</summary>
public static class UIPanelTags
{
    public static readonly PanelTag HubWorld = "HubWorld";
    /// <summary>What the player can open from the hub; it is read while that rests.</summary>
    public static readonly PanelTag FromHub = "FromHub";
    public static readonly PanelTag Loading = "Loading";
    /// <summary>What belongs to a level; it is read while the board rests.</summary>
    public static readonly PanelTag Match3 = "Match3";
    public static readonly PanelTag Match3UI = "Match3 UI";
    public static readonly PanelTag Match3Popups = "Match3 Popups";
    public static readonly PanelTag TasksMenu = "TasksMenu";
    public static readonly PanelTag Narrative = "Narrative";
    /// <summary>What a new player sees next; it is read while Tilda waits for their tap.</summary>
    public static readonly PanelTag Welcome = "Welcome";
}
