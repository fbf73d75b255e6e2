using Lumavale.Backend;
using Lumavale.Services;

namespace Lumavale.Screens.Hub;

/// <summary>The hub's last tab: the switches of <see cref="SettingsBehaviour"/>, the language, and buttons for help and the account.</summary>
public sealed class PNL_Settings : UIPanel_Validated
{
    public required UIToggle SFXToggle, MusicToggle, vibrationToggle, NotificationsToggle;
    public required UIImage LanguageImage { get; set; }
    public required UILocLabelTextMesh versionLabel, playerIdLabel;
    public required SceneObject privacyOptionsButton;

    public void UI_SFXTogglePressed() => SettingsBehaviour.SFXEnabled.Toggle();
    public void UI_MusicTogglePressed() => SettingsBehaviour.MusicEnabled.Toggle();
    public void UI_VibrationTogglePressed() => SettingsBehaviour.VibrationEnabled.Toggle();
    public void UI_NotificationsTogglePressed() => SettingsBehaviour.NotificationsEnabled.Toggle();

    public void UI_OpenCredits() => UIPanelService.Show(UIPanelIds.Credits);
    public void UI_OpenHowToPlay() => UIPanelService.Show(UIPanelIds.HowToPlay);
    public void UI_OpenHelp() => UIPanelService.Show(UIPanelIds.Help);
    public void UI_DeleteAccount() => UIPanelService.Show(UIPanelIds.DeleteAccount);
    public void UI_RateUs() => FSM_HubWorld.FSM.ChangeState(HubStates.RateUs, payload: false); // false: the player opens it
    [NotPatchable]
    public Task UI_OpenPrivacyPolicy() => WebPages.Open(WebPages.Instance.PrivacyPolicy, "Privacy");
    public Task UI_PrivacyOptionsClicked() => CmpConsentTracker.OnPrivacySettingsClickedAsync();

    public async Task UI_ChooseLanguage()
    {
        await UIPanelService.Show(UIPanelIds.Languages).WaitClosed();
        ShowLanguage();
    }

    public void UpdateToggleUI()
    {
        vibrationToggle.Show(SettingsBehaviour.VibrationEnabled.Value);
        SFXToggle.Show(SettingsBehaviour.SFXEnabled.Value);
        MusicToggle.Show(SettingsBehaviour.MusicEnabled.Value);
        NotificationsToggle.Show(SettingsBehaviour.NotificationsEnabled.Value);
    }

    protected override void OnInit_Validated()
    {
        foreach (var button in Object.GetAllBelow<UI_SocialLoginButton>(includeInactive: true)) button.OnAccountLogin += ShowSignedInPlayer;
    }

    protected override void OnTurnOn()
    {
        UpdateToggleUI();
        ShowLanguage();
        privacyOptionsButton.SetActive(CmpConsentTracker.ArePrivacyOptionsRequired);
        versionLabel.SetSubstituteStrings($"{CurrentBundleVersion.Version} ({CurrentBundleVersion.BundleVersion})");
        playerIdLabel.SetSubstituteStrings(ServerService.UserLoggedIn ? ServerService.User.UserData.UserMasterId : "–");
    }

    // A switch may have to wait for the system's permission, which can come at any time.
    protected override void OnUpdate() => UpdateToggleUI();

    protected override void OnTurnOff() => SettingsBehaviour.FireSettingsAnalytics();

    static void ShowSignedInPlayer()
    {
        if (FSM_HubWorld.InHub) FSM_HubWorld.FSM.ChangeState(HubStates.SwitchUserAccount);
    }

    void ShowLanguage() => LanguageImage.Picture = PNL_Languages.IconOf(LocManager.CurrentLanguage);
}
