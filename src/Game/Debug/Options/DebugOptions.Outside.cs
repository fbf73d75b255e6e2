using Lumavale.Meta;
using Lumavale.Outside.Notifications;
using Lumavale.Screens.Hub;
using Lumavale.Services;
using Lumavale.Tutorial;
using ABGroup = Lumavale.Async.ABGroupSettings.ABGroup;

namespace Lumavale.Debugging;

// Remote values, consent, notifications and the survey.
public sealed partial class DebugOptions
{
    const string ABTests = "AB-Tests", Notifications = "Notifications", Survey = "Survey";

    [Listed(ABTests, "Number of a group in the server settings")]
    public int ABTestIndex { get; set => field = IndexIn(ABGroups, value); }

    [Listed(ABTests, "The player's groups at the start")]
    public string CurrentABSplitTestName => string.Join(',', RemoteConfig.SplitTestGroups);

    [Listed(ABTests, "Name of the chosen group", DisplayName = "AB Test Name")]
    public string AbTestName => ChosenGroup?.Name ?? "";

    [Listed(ABTests)]
    public string FirebaseToken { get; private set; } = "";

    [Listed(Notifications, "Number of a kind of notification")]
    public int PushNotificationIndex { get; set => field = IndexIn(NotificationConsts.AllNotificationIds, value); }

    [Listed(Notifications, "Name of the chosen kind")]
    public string PushNotificationString => NotificationConsts.AllNotificationIds[PushNotificationIndex];

    [Listed(Survey)]
    public bool HasUsedSurvey => SurveySettings.Current.HasUsedThisSurvey;

    [Listed(Survey)]
    public bool HasSeenSurveyPopup => SurveySettings.Current.HasSeenSurveyPopup;

    [Listed(Survey)]
    public string LastUsedSurvey => User.SecondaryCoreData.LastSurveyUsed;

    [Listed(Survey)]
    public string LastSeenSurveyPopup => User.SecondaryCoreData.LastSeenSurvey;

    [Listed(Survey)]
    public string SurveyVersion => SurveySettings.Current.Version;

    static FirebaseRemoteConfigService RemoteConfig => Service.Get<FirebaseRemoteConfigService>();

    static List<ABGroup> ABGroups => QVServerSettings.Settings.aBGroupSettings.ABGroups;

    ABGroup? ChosenGroup
    {
        get
        {
            if (ABGroups.Count > 0) return ABGroups[ABTestIndex % ABGroups.Count]; // there may be fewer groups by now
            EngineLog.Error("Error: Couldnt find any AB tests in Server Settings.");
            return null;
        }
    }

    [Listed(ABTests, "Uses the chosen group's values; stored")]
    public async Task SetDebugABTest()
    {
        if (ChosenGroup is not { } group) return;
        RemoteConfig.OverrideABGroup(group, resetConfig: true, saveGroup: true);
        await FTUEService.Instance.ReLoadFTUESections();
    }

    [Listed(ABTests, "Downloads new values for the next start")]
    public async Task RefetchRemoteConfig()
    {
        var client = RemoteConfig.Client;
        string failure = "Failed to fetch Remote Config values.";
        try
        {
            await client.Fetch(TimeSpan.Zero);
            if (!client.LastFetchSucceeded) throw new IOException();
            EngineLog.Info("Fetch successful, activating the values...");
            failure = "Failed to activate Remote Config values.";
            await client.Activate();
            EngineLog.Info("Remote Config values activated.");
        }
        catch (IOException) { EngineLog.Error(failure); }
    }

    [Listed(ABTests, "Uses the values of the first group")]
    public Task Reset()
    {
        ABTestIndex = 0;
        return SetDebugABTest();
    }

    [Listed(ABTests, "Copies the messaging token to the clipboard", DisplayName = "Get Firebase Token")]
    public async Task GetFireBaseToken()
    {
        try { FirebaseToken = await LocalNotificationCentre.Current.GetMessagingToken(); }
        finally { Clipboard.Text = FirebaseToken; }
    }

    [Listed("Consent", "Shows the privacy form again", ClosesConsole = true)]
    public Task ResetConsent()
    {
        CmpConsentTracker.ResetConsent();
        return CmpConsentTracker.UpdateConsentManagementAsync();
    }

    [Listed(Notifications, "Sends the notification 10 s after the game is left")]
    public void SetDebugPushNotification() => Service.Get<PushNotificationService>().ScheduledDebugNotification = PushNotificationString;

    [Listed(Survey, "Offers the survey again")]
    public Task ResetSurvey()
    {
        User.SecondaryCoreData.LastSurveyUsed = "";
        User.SecondaryCoreData.LastSeenSurvey = "";
        return User.SaveCoreDataAsync("Survey Reset DEBUG");
    }
}
