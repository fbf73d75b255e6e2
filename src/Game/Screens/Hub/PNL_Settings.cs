namespace Lumavale.Screens.Hub;

/// <summary>The player's switches, and the language. The switches themselves live in <see cref="SettingsBehaviour"/>; this panel shows and flips them.</summary>
public sealed class PNL_Settings : UIPanel_Popup
{
    public required UIToggle SFXToggle, MusicToggle, vibrationToggle, NotificationsToggle;
    public required UIImage languageImage;
    /// <summary>Shows the build in its placeholder.</summary>
    public required UILocLabelTextMesh versionLabel;

    public void UI_SFXTogglePressed() => Press(SettingsBehaviour.SFXEnabled.Toggle);

    public void UI_MusicTogglePressed() => Press(SettingsBehaviour.MusicEnabled.Toggle);

    public void UI_VibrationTogglePressed() => Press(SettingsBehaviour.VibrationEnabled.Toggle);

    public void UI_NotificationsTogglePressed() => Press(SettingsBehaviour.NotificationsEnabled.Toggle);

    /// <summary>The next of the languages that a player can see; every text changes at once.</summary>
    public void UI_NextLanguage()
    {
        var languages = LocLanguagesInfo.EnabledLanguages;
        LocManager.SetLanguage(languages[(languages.IndexOf(LocManager.CurrentLanguage) + 1) % languages.Count]);
        ShowLanguage();
    }

    protected override void OnTurnOn()
    {
        UpdateToggleUI();
        ShowLanguage();
        versionLabel.SetSubstituteStrings($"{CurrentBundleVersion.Version} ({CurrentBundleVersion.BundleVersion})");
    }

    protected override void OnTurnOff() => SettingsBehaviour.FireSettingsAnalytics();

    void Press(Action flip)
    {
        flip();
        UpdateToggleUI();
    }

    void UpdateToggleUI()
    {
        SFXToggle.Show(SettingsBehaviour.SFXEnabled.Value);
        MusicToggle.Show(SettingsBehaviour.MusicEnabled.Value);
        vibrationToggle.Show(SettingsBehaviour.VibrationEnabled.Value);
        NotificationsToggle.Show(SettingsBehaviour.NotificationsEnabled.Value);
    }

    void ShowLanguage() => languageImage.Picture = Assets.Load<Picture>($"icons/language-{LocManager.CurrentLanguageCultureID}");
}
