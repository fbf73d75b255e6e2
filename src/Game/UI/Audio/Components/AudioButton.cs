namespace Lumavale.UI;

/// <summary>Plays a sound and a short vibration when the button on its object is pressed, before anything else that the press does.</summary>
public sealed class AudioButton : Component
{
    public enum ButtonTypes { Default, Exit, Custom }

    public ButtonTypes buttonType;
    /// <summary>The sound for <see cref="ButtonTypes.Custom"/>.</summary>
    public SoundEvent? customEvent;

    protected override void OnCreate()
    {
        var button = Get<UIButton>() ?? throw new InvalidOperationException($"Audio button '{this}' cannot find button component!");
        var pressed = button is SuperButton super ? super.onAnimStart : button.OnClick;
        if (!pressed.Calls.Exists(call => call.Target == this)) pressed.Calls.Insert(0, new EventCall { Target = this, Method = nameof(OnButtonClick) });
    }

    public void OnButtonClick()
    {
        Service.TryGet<HapticService>()?.LightImpact();
        switch (buttonType)
        {
            case ButtonTypes.Default: EventManager.Fire(this, new DefaultButtonPressedEvent()); break;
            case ButtonTypes.Exit: EventManager.Fire(this, new DefaultExitButtonPressedEvent()); break;
            default: Sounds.Play(customEvent!); break;
        }
    }
}
