namespace Lumavale.LevelFlow;

/// <summary>The ids of the screens of a level.</summary>
public static class Match3PanelIDs
{
    public static readonly PanelID MainPanel = "Match3/MainPanel";
    public static readonly PanelID RetryPanel = "Match3/Retry";
    public static readonly PanelID EORPanel = "Match3/EndOfRound";
    public static readonly PanelID BoosterUnlocked = "Match3/BoosterUnlocked";
    public static readonly PanelID BoosterToolTip = "Match3/BoosterToolTip";
}
