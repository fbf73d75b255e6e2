namespace Lumavale.UI;

/// <summary>For a lesson that waits for a press: whether there is anything to press. What could be reached once is only covered for a while.</summary>
public sealed class Reach(SceneObject target)
{
    const float Patience = 3;

    double end = Time.UnscaledNow + Patience;

    /// <summary>Asked in each frame.</summary>
    public bool IsMissing
    {
        get
        {
            if (KeyPress.Reaches(target)) end = double.PositiveInfinity;
            else if (UIPanel.UIPanelService.PanelsAnimating) end = Math.Max(end, Time.UnscaledNow + Patience);
            return Time.UnscaledNow > end;
        }
    }
}
