namespace Lumavale.UI;

/// <summary>Asks for sounds of a toolkit that this game does not have: each request is reported, so that the author chooses an <see cref="AudioButton"/> instead.</summary>
public sealed class OrvaneAudioUITrigger : Component
{
    public enum UIAudioTriggerTypes { In, Out, Tick, Off, Purchase, Start, Custom, NotSure }

    /// <summary>Reports nothing.</summary>
    public bool ignore;
    public UIAudioTriggerTypes type;
    public string customString = "";
    public bool disabled;

    public void PlayAudio()
    {
        if (!ignore && (disabled || type != UIAudioTriggerTypes.NotSure)) ReportMissing();
    }

    public void StopAudio(string audioToStop)
    {
        if (!ignore) ReportMissing();
    }

    public void OnSetButtonInteractable(bool interactable) => disabled = !interactable;

    void ReportMissing() => EngineLog.Error($"{this}: the sound toolkit for audio triggers is missing");
}
