namespace Lumavale.UI;

/// <summary>Reports each request for a sound of a toolkit that this game doesn't have. Use an <see cref="AudioButton"/> instead.</summary>
public sealed class OrvaneAudioUITrigger : Component
{
    public enum UIAudioTriggerTypes { In, Out, Tick, Off, Purchase, Start, Custom, NotSure }

    /// <summary>True to report nothing.</summary>
    public bool ignore;
    public UIAudioTriggerTypes type;
    public string customString = "";
    public bool disabled;

    public void PlayAudio()
    {
        // What is disabled has one sound for all types.
        if (!ignore && (disabled || type != UIAudioTriggerTypes.NotSure)) ReportMissing();
    }

    public void StopAudio(string audioToStop)
    {
        if (!ignore) ReportMissing();
    }

    public void OnSetButtonInteractable(bool interactable) => disabled = !interactable;

    void ReportMissing() => EngineLog.Error($"{this}: the sound toolkit for audio triggers is missing");
}
