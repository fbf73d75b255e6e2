namespace Lumavale.UI;

/// <summary>Hides its object on a machine that can't vibrate.</summary>
public sealed class HideWithoutMotor : Component
{
    protected override void OnEnable()
    {
        if (!Device.CanVibrate) Object.SetActive(false);
    }
}
