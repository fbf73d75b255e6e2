using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>Shows the survey's reward, which has been granted already.</summary>
public sealed class PNL_SurveyReward : UIPanel_HubPopup
{
    public required SceneObject rewardFromTransform;
    public required UI_RewardFlyout[] rewards;

    SurveySettings.SurveyData? surveyData;

    SurveySettings.SurveyData Data => surveyData ?? throw new InvalidOperationException("[PNL_SurveyReward] SurveyData is null");

    public void SetSurveyData(SurveySettings.SurveyData data) => surveyData = data;

    public Task UI_ClaimReward()
    {
        var from = rewardFromTransform.Position;
        Close();
        EventManager.Fire(this, new RewardComesHomeEvent(PNL_Currency.Coins, Data.Coins));
        return HubWorldFlyouts.Instance.ShowCoinFlyout(ServerService.User.Currency.Coins - Data.Coins, Data.Coins, from);
    }

    protected override void OnTurnOn()
    {
        foreach (var (look, line) in rewards.Zip(Data.Rewards.Rewards)) look.SetupFromItems(_withQuantifier: true, line);
    }
}
