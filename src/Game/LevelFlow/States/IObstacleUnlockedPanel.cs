namespace Lumavale.LevelFlow;

/// <summary>The popup of the state "ObstacleFTUE".</summary>
public interface IObstacleUnlockedPanel
{
    /// <summary>Called right before the popup is shown.</summary>
    void SetUpPanel(Match3ObstacleUnlockSettings settings);
}
