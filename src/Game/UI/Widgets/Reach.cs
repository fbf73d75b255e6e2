namespace Lumavale.UI;

/// <summary>
/// For a lesson that waits for a press: whether there is anything to press. What could be reached once is only covered for a while, and so is what lies
/// under another panel, such as one that tells of a bad line.
/// </summary>
/// <param name="others">On panels that belong to the lesson, too.</param>
public sealed class Reach(SceneObject target, params SceneObject[] others)
{
    const float Patience = 3;

    double end = Time.UnscaledNow + Patience;

    /// <summary>Asked in each frame.</summary>
    public bool IsMissing
    {
        get
        {
            if (KeyPress.Reaches(target)) end = double.PositiveInfinity;
            else if (UIPanel.UIPanelService.PanelsAnimating || IsUnderAnother) end = Math.Max(end, Time.UnscaledNow + Patience);
            return Time.UnscaledNow > end;
        }
    }

    bool IsUnderAnother => UIEvents.TopAt(target.Rect!.WorldBounds.Center)?.GetAbove<UIPanel>() is { } panel && !others.Append(target).Any(own => own.GetAbove<UIPanel>() == panel);
}
