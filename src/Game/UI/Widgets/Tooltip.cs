namespace Lumavale.UI;

/// <summary>A hint that is shown on request. It goes away with the next touch, wherever that is.</summary>
public sealed class Tooltip : Component
{
    /// <summary>Shows the hint, also while it is still being hidden.</summary>
    public void Show() => Get<ShowHideTweenAnimator>()!.Show();

    protected override void OnUpdate()
    {
        if (Input.Pressed != null) Get<ShowHideTweenAnimator>()!.Hide();
    }
}
