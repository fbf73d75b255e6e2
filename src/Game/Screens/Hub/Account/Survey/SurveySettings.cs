using Lumavale.Backend;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.Screens.Hub;

/// <summary>The survey, and the reward for opening it. A new version is a new survey: it is offered and rewarded again.</summary>
public sealed class SurveySettings : Asset
{
    public bool isEnabled = true;
    public string version = "0.1";
    public int requiredLevel = 50;
    /// <summary>
    /// The survey's address, in which "uID_value" stands for the player and "sV_value" for the version, written "0_1". If it is empty, the game shows a
    /// page of its own.
    /// </summary>
    public string surveyUrl = "";
    public RewardData rewards = new()
    {
        RewardSource = "Survey",
        Rewards = [new() { ItemID = VirtualCurrencyNames.Cash, Amount = 500, Type = RewardType.Currency }],
    };

    public static SurveySettings Instance => Assets.Load<SurveySettings>("account/survey");

    public static SurveyData Current => new(Instance.isEnabled, Instance.version, Instance.requiredLevel, Instance.surveyUrl, Instance.rewards);

    /// <summary>One survey, and how far the signed-in player has come with it.</summary>
    public sealed record SurveyData(bool IsEnabled, string Version, int RequiredLevel, string SurveyUrl, RewardData Rewards)
    {
        public bool HasUsedThisSurvey => Version == Record.LastSurveyUsed;

        public bool HasSeenSurveyPopup => Version == Record.LastSeenSurvey;

        public int Coins => Rewards.Rewards.Where(line => line is { Type: RewardType.Currency, ItemID: VirtualCurrencyNames.Cash }).Sum(line => line.Amount);

        /// <summary>The claim of the reward, which <see cref="OpenSurvey"/> starts; false when it has failed.</summary>
        public Task<bool> Claim { get; private set; } = Task.FromResult(false);

        /// <summary>Ends when the player is back from the survey that <see cref="OpenSurvey"/> has opened.</summary>
        public Task Visit { get; private set; } = Task.CompletedTask;

        static SecondaryCoreData Record => ServerService.User.SecondaryCoreData;

        public bool CanShowSurvey() => IsEnabled && !HasUsedThisSurvey && ServerService.User.CurrentMatch3Level >= RequiredLevel;

        public void MarkAsSeen()
        {
            Record.LastSeenSurvey = Version;
            Save();
        }

        /// <summary>Opens the survey, and claims the reward at once, whether or not the player answers. Returns false if this survey was opened before.</summary>
        [NotPatchable]
        public bool OpenSurvey()
        {
            if (HasUsedThisSurvey) return false;
            Claim = GiveRewards();
            string player = QVAnalyticsService.AnalyticsUserID;
            string address = SurveyUrl.Replace("uID_value", player).Replace("sV_value", Version.Replace('.', '_'));
            Visit = WebPages.Open(address, "Survey", new Dictionary<string, string> { ["uID"] = player, ["sV"] = Version });
            return true;
        }

        async Task<bool> GiveRewards()
        {
            var user = ServerService.User;
            string usedBefore = Record.LastSurveyUsed;
            var request = new SurveyClaim.Request { RewardData = Rewards, SurveyVersion = Version };
            Record.LastSurveyUsed = Version;
            var claim = await AsyncCall.TryAllowRetry(
                () => user.RunCommonServerScript(request), "Error_Title", "Error_NotSaved", AsyncCall.LoadingScreenType.None, rethrowException: false);
            if (!claim.Successful) Record.LastSurveyUsed = usedBefore;
            else if (Service.TryGet<IQVAnalyticsService>() is { } analytics)
                analytics.RecordTransaction("survey", "survey", isSink: false, TransactionKind.TRADE, analytics.ProductFromRewardData(Rewards.Rewards), new());
            Save();
            return claim.Successful;
        }

        static void Save() => ServerService.User.SaveSecondaryData().Forget("Saving the survey");
    }
}
