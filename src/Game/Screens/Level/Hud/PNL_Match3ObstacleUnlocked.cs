using Lumavale.LevelFlow;

namespace Lumavale.Screens.Level;

/// <summary>Introduces an obstacle that the player has not met: its name, its look, and how it is dealt with.</summary>
public sealed class PNL_Match3ObstacleUnlocked : PNL_BaseMatch3Panel, IObstacleUnlockedPanel
{
    public required UILocLabelBase ObstacleTitle, ObstacleDescription;

    /// <summary>The second picture shows what the obstacle turns into.</summary>
    public required UIImage ObstacleImage, ObstacleImage2;

    public required SceneObject ObstacleImage2Container;

    public void SetUpPanel(Match3ObstacleUnlockSettings settings)
    {
        ObstacleTitle.Set(ObstacleTypes.GetTitleLocID(settings.ObstacleId));
        ObstacleDescription.Set(ObstacleTypes.GetBodyLocID(settings.ObstacleId));
        ObstacleImage.Picture = settings.ObstacleImage;
        ObstacleImage2.Picture = settings.SecondaryObstacleImage;
        ObstacleImage2Container.SetActive(settings.SecondaryObstacleImage != null);
    }

    public void UI_PopupClicked() => FSM_Match3.FSM.ChangeState(Match3States.PlayLevel);
}
