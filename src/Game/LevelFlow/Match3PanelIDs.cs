namespace Lumavale.LevelFlow;

/// <summary>The ids of the screens of a level.</summary>
public static class Match3PanelIDs
{
    public static readonly PanelID MainPanel = "Match3/MainPanel";
    public static readonly PanelID PlayPanel = "Match3/Play";
    public static readonly PanelID WinStreakInfoPanel = "Match3/WinStreakInfo";
    public static readonly PanelID RetryPanel = "Match3/Retry";
    public static readonly PanelID EORPanel = "Match3/EndOfRound";
    public static readonly PanelID EORCalloutPanel = "Match3/EndOfRoundCallout";
    public static readonly PanelID EORCalloutPanelHard = "Match3/EndOfRoundCalloutHard";
    public static readonly PanelID EORCalloutPanelSuperHard = "Match3/EndOfRoundCalloutSuperHard";
    public static readonly PanelID ExitPanel = "Match3/Exit";
    public static readonly PanelID OutOfMovesPanel = "Match3/OutOfMoves";
    public static readonly PanelID Background = "Match3/Background";
    public static readonly PanelID BoosterPurchase = "Match3/BoosterPurchase";
    public static readonly PanelID BoosterUnlocked = "Match3/BoosterUnlocked";
    public static readonly PanelID IntroBoosters = "Match3/IntroBoosters";
    public static readonly PanelID IntroFashionBoosters = "Match3/IntroFashionBoosters";
    public static readonly PanelID BoosterToolTip = "Match3/BoosterToolTip";
    public static readonly PanelID ObstacleFTUEPopup = "Match3/ObstacleFTUEPopup";
    public static readonly PanelID InfiniteLivesPanel = "Match3/InfiniteLives";
    public static readonly PanelID MoreLivesPanel = "Match3/MoreLives";
    public static readonly PanelID LivesFullPanel = "Match3/LivesFull";
    public static readonly PanelID OutOfLives = "Match3/OutOfLives";
}
