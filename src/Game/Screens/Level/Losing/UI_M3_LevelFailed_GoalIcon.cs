using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>A target of a level that was given up: met or missed.</summary>
public sealed class UI_M3_LevelFailed_GoalIcon : Component
{
    public required UIImage GoalImage { get; set; }

    public required SceneObject TickImage, CrossImage;

    public void BindGoalIconContainer(GoalTarget target)
    {
        Object.SetActive(true);
        GoalImage.Picture = Service.Get<Match3Service>().ViewLibrary.GetGoalIcon(target.TargetObject);
        TickImage.SetActive(target.TargetAccomplished);
        CrossImage.SetActive(!target.TargetAccomplished);
    }
}
