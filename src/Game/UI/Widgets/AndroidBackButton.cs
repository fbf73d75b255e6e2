namespace Lumavale.UI;

/// <summary>The back key presses a button.</summary>
public sealed class AndroidBackButton : Component
{
    public UIButton? superButton;

    protected override void OnUpdate()
    {
        if (Input.WentDown(Key.Escape) && superButton.Exists()) superButton.Press();
    }
}
