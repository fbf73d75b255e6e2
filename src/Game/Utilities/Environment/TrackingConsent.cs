using System.Collections;

namespace Lumavale.Utilities;

public enum ConsentState { Unknown, Restricted, Denied, Authorized }

/// <summary>A question with two answers.</summary>
public interface IConfirmationDialog
{
    /// <summary>False when it can't be shown; otherwise one of the two actions runs later.</summary>
    bool ShowDialog(Action onConfirm, Action onDecline);
}

/// <summary>Asks the player whether the game may track them, and remembers the answer. A missing answer counts as a refusal.</summary>
[NotPatchable]
public sealed class TrackingConsent : ComponentSingleton<TrackingConsent>
{
    const string ResultKey = "OV_PRIV_CONSENT_RESULT";

    Action<ConsentState>? onStateReceived;
    Routine? asking;

    public ConfirmationDialogInterface? InGamePrompt { get; set; }

    /// <summary>Where the answer is kept; null for the preferences.</summary>
    public KeyedDataInterface? KeyedDataContainer { get; set; }

    [NotAuthored]
    public IKeyedData KeyedData
    {
        get => KeyedDataContainer?.Interface ?? KeyedPreferences.Instance;
        set
        {
            KeyedDataContainer ??= new KeyedDataInterface();
            KeyedDataContainer.Interface = value;
        }
    }

    public ConsentState GetConsentState() => (ConsentState)KeyedData.ReadKeyedInt(ResultKey, (int)ConsentState.Denied);

    public void ConfirmTracking() => KeyedData.WriteKey(ResultKey, (int)ConsentState.Authorized);

    public void DeclineTracking() => KeyedData.WriteKey(ResultKey, (int)ConsentState.Denied);

    public void RequestConsent()
    {
        if (InGamePrompt?.Interface?.ShowDialog(ConfirmTracking, DeclineTracking) == true) return;
        EngineLog.Error("TrackingConsent is unable to request tracking permission from the player. Assuming denied");
        DeclineTracking();
    }

    /// <summary>Calls back with the answer. It only asks the player when <see cref="ConsentState.Unknown"/> is stored.</summary>
    public void PollTrackingConsent(Action<ConsentState> onStateDetermined)
    {
        bool isAsking = asking is { IsRunning: true };
        var state = GetConsentState();
        if (!isAsking && state != ConsentState.Unknown)
        {
            onStateDetermined(state);
            return;
        }
        onStateReceived += onStateDetermined;
        if (!IsOn) EngineLog.Error("TrackingConsent is unable to wait for the consent state, as this object is disabled");
        else if (!isAsking) asking = StartRoutine(Ask());
    }

    protected override void OnEnable()
    {
        if (onStateReceived != null) asking = StartRoutine(Ask());
    }

    protected override void OnDisable() => asking?.Stop();

    IEnumerator Ask()
    {
        RequestConsent();
        while (GetConsentState() == ConsentState.Unknown) yield return null;
        var waiting = onStateReceived;
        onStateReceived = null;
        waiting?.Invoke(GetConsentState());
    }

    public sealed class ConfirmationDialogInterface : SerialisableInterface<IConfirmationDialog>;

    public sealed class KeyedDataInterface : SerialisableInterface<IKeyedData>;
}
