using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>Shows whether a target of a level that was given up was reached or missed.</summary>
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
