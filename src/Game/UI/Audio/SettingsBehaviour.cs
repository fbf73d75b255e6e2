using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Services;

namespace Lumavale.UI;

/// <summary>
/// The player's switches for music, sounds, vibration and notifications: one set for the whole game, whichever screen shows it.
/// As a component it drives a small popup with these switches.
/// </summary>
public sealed class SettingsBehaviour : Component
{
    static bool settingsChanged;

    public static PrefsToggle MusicEnabled { get; } = new("MusicEnabled", true, ApplyMusicSettings);
    public static PrefsToggle SFXEnabled { get; } = new("SFXEnabled", true, ApplySFXSettings);
    public static PrefsToggle VibrationEnabled { get; } = new("VibrationEnabled", true, ApplyVibrationSettings);
    public static NotificationToggle NotificationsEnabled { get; } = new(ApplyNotificationsSettings);

    // ---- The game's settings ----

    [AfterFirstScene]
    static void GameStart()
    {
        settingsChanged = false;
        EventManager.Listen<GameStartupCompleteEvent>(ApplySettings);
        EventManager.Listen<AudioPauseRequest>((_, request) => SetGlobalPause(request.MuteType == AudioMuteType.Pause));
        EventManager.Listen<AudioService.AudioReady>(ApplyAudioSettings);
    }

    /// <summary>Applies the stored switch for vibration at the game's start. This doesn't count as a change for <see cref="FireSettingsAnalytics"/>.</summary>
    public static void ApplySettings()
    {
        ApplyVibrationSettings();
        settingsChanged = false;
    }

    /// <summary>Does the same for music and sounds, as soon as they can be played.</summary>
    public static void ApplyAudioSettings()
    {
        ApplyMusicSettings();
        ApplySFXSettings();
        settingsChanged = false;
    }

    public static void ApplyVibrationSettings()
    {
        settingsChanged = true;
        Service.TryGet<HapticService>()?.ToggleHaptics(VibrationEnabled.Value);
    }

    public static void ApplyMusicSettings()
    {
        settingsChanged = true;
        SetMusicMute(!MusicEnabled.Value);
        ApplyMuteEvents();
    }

    public static void ApplySFXSettings()
    {
        settingsChanged = true;
        Sounds.Effects.Volume = SFXEnabled.Value ? 1 : 0;
        ApplyMuteEvents();
    }

    /// <summary>Switches notifications on if they are off, and off if they are on. Their service stores the switch itself.</summary>
    public static void ApplyNotificationsSettings() =>
        Service.Get<PushNotificationService>().TryToggleNotificationsEnabled(!NotificationsEnabled.Value).Forget("Switching notifications");

    /// <summary>Silences the music, which goes on playing, or makes it heard again.</summary>
    public static void SetMusicMute(bool mute)
    {
        Sounds.Music.Volume = mute ? 0 : 1;
        Service.TryGet<AudioService>()?.PlayMusic();
    }

    /// <summary>Pauses all sounds, for example during an advert, or lets them go on from where they were.</summary>
    public static void SetGlobalPause(bool mute) => Sounds.Master.IsPaused = mute;

    /// <summary>Reports all switches, if music, sounds or vibration were switched since the last time.</summary>
    public static void FireSettingsAnalytics()
    {
        if (!settingsChanged) return;
        settingsChanged = false;
        Service.TryGet<IAnalyticsEvents>()?.FireEvent("gameSettings", new()
        {
            ["music"] = Word(MusicEnabled.Value),
            ["vibrate"] = Word(VibrationEnabled.Value),
            ["sound"] = Word(SFXEnabled.Value),
            ["notification"] = Word(NotificationsEnabled.Value),
        });

        static string Word(bool value) => value ? "on" : "off";
    }

    static void ApplyMuteEvents()
    {
        if (Service.TryGet<AudioService>() is { } audio) audio.MuteEvents = !MusicEnabled.Value && !SFXEnabled.Value;
    }

    // ---- The popup ----

    /// <summary>The popup, with the animation that opens and closes it.</summary>
    public UIPanelTweenAnimator? settingsPopup;
    public SettingsButton MusicToggle = new(), SFXToggle = new(), VibrationToggle = new();

    public sealed class SettingsButton
    {
        /// <summary>Shown while the switch is off.</summary>
        public SceneObject? disabledContainer;

        public void SetDisabled(bool disabled) => disabledContainer?.SetActive(disabled);
    }

    public void RefreshUI()
    {
        MusicToggle.SetDisabled(!MusicEnabled.Value);
        SFXToggle.SetDisabled(!SFXEnabled.Value);
        VibrationToggle.SetDisabled(!VibrationEnabled.Value);
    }

    /// <summary>Opens the popup, or closes it.</summary>
    public void UI_Settings()
    {
        var popup = settingsPopup!.Object;
        if (popup.ActiveSelf) UI_CloseSettings();
        else
        {
            popup.SetActive(true);
            settingsPopup.TurnOn().Forget("Opening the settings");
        }
    }

    public void UI_CloseSettings()
    {
        Close().Forget("Closing the settings");

        async Task Close()
        {
            if (await settingsPopup!.TurnOff()) settingsPopup.Object.SetActive(false);
        }
    }

    public void UI_ToggleMusic() => Flip(MusicEnabled);

    public void UI_ToggleSFX() => Flip(SFXEnabled);

    public void UI_ToggleVibration() => Flip(VibrationEnabled);

    void Flip(PrefsToggle toggle)
    {
        toggle.Toggle();
        RefreshUI();
    }

    protected override void OnCreate() => EventManager.Listen<LevelStartedEvent>(LevelStarted);

    protected override void OnEnable() => RefreshUI();

    protected override void OnDisable() => FireSettingsAnalytics();

    protected override void OnDestroy() => EventManager.RemoveListener<LevelStartedEvent>(LevelStarted);

    void LevelStarted(object sender, LevelStartedEvent started) => settingsPopup?.Object.SetActive(false);
}
