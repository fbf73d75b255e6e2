using Lumavale.Backend;
using Lumavale.Outside.Analytics;
using Lumavale.Screens.Hub;
using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>Shows the share of the prize, which has been granted. One tap ends the count, the next sends the coins to the purse, the last leads home.</summary>
public sealed class PNL_PartyQuestReward : UIPanel_Validated
{
    const string Impact = "OnImpact", Source = "partyQuestReward";

    public required UILocLabelTextMesh heading, amountLabel, coinWidgetLabel, hint;
    /// <summary>At most so many of the other winners are seen.</summary>
    public required SceneObject[] otherAvatars;
    [NeedsAnimator(Parameters = [Impact])]
    public required Animator rewardAnimator, coinWidgetAnimator;
    public required UI_LotteryCoinFlyout coinFlyout;
    public required SceneObject coinTarget;
    public float rewardShowDuration = 1.5f, otherAvatarRevealDelay = .1f;
    public int rewardIncrements = 20;

    int playerReward, otherPlayerCount;
    Phase phase;

    enum Phase { Counting, Shown, Flying, Claimed }

    static PartyQuestScriptable Quest => PartyQuestScriptable.Current;

    public void InitialiseValues(int totalPlayerCount, int finalCoinsReward) => (playerReward, otherPlayerCount) = (finalCoinsReward, totalPlayerCount - 1);

    public void UI_Continue()
    {
        if (phase == Phase.Counting) LockIn();
        else if (phase == Phase.Shown) ClaimRewardAsync().Forget("Flying the party quest's prize");
        else if (phase == Phase.Claimed) FSM_PartyQuest.Leave();
    }

    protected override void OnTurnOn()
    {
        phase = Phase.Counting;
        heading.Set(otherPlayerCount switch { 0 => "Party_RewardAlone", 1 => "Party_RewardWithOne", _ => "Party_RewardShared" }, [LocSubstring.Number(otherPlayerCount)]);
        hint.Set("Gift_TapToClaim");
        amountLabel.SetNumber(0);
        rewardAnimator.Object.SetActive(true);
        coinWidgetAnimator.Object.SetActive(false);
        otherAvatars.SetActiveAll(false);
        EventManager.Fire(this, new PartyQuest_Reward_RewardPopupEvent());
        ShowRewardAsync().Forget("Counting the party quest's prize");
        ShowOtherWinners().Forget("Showing the party quest's winners");
    }

    static void Haptic() => Service.Get<HapticService>().LightImpact();

    async Task ShowRewardAsync()
    {
        for (int step = 1; step < rewardIncrements; step++)
        {
            Haptic();
            EventManager.Fire(this, new PartyQuest_Reward_RewardCounterTickingEvent());
            amountLabel.SetNumber((long)playerReward * step / rewardIncrements);
            await Wait.Seconds(rewardShowDuration / rewardIncrements);
            if (phase != Phase.Counting) return;
        }
        LockIn();
    }

    void LockIn()
    {
        phase = Phase.Shown;
        Haptic();
        EventManager.Fire(this, new PartyQuest_Reward_RewardCounterLockedInEvent());
        amountLabel.SetNumber(playerReward);
        rewardAnimator.SetTrigger(Impact);
    }

    async Task ShowOtherWinners()
    {
        foreach (var (index, winner) in otherAvatars.Take(otherPlayerCount).Index())
        {
            await Wait.Seconds(otherAvatarRevealDelay);
            winner.GetBelow<PF_Avatar>(includeInactive: true)!.ShowRival(Quest.AvatarSeedOffset + index + 1);
            winner.SetActive(true);
        }
    }

    async Task ClaimRewardAsync()
    {
        phase = Phase.Flying;
        hint.Object.SetActive(false);
        try
        {
            RecordTransaction();
            int before = ServerService.User.Currency.Coins - playerReward;
            EventManager.Fire(this, new PartyQuest_Reward_GoldFlyoutEvent());
            coinWidgetAnimator.Object.Get<ShowHideTweenAnimator>()!.Show();
            coinWidgetLabel.SetNumber(before);
            rewardAnimator.Object.SetActive(false);
            coinFlyout.Object.SetActive(true);
            await coinFlyout.Play(playerReward, coinTarget, share =>
            {
                Haptic();
                coinWidgetAnimator.SetTrigger(Impact);
                coinWidgetLabel.SetNumber(before + (int)MathF.Round(playerReward * share));
            }, CancellationToken.None);
        }
        finally
        {
            phase = Phase.Claimed;
            hint.Set("Wedding_Tap");
            hint.Object.SetActive(true);
        }
    }

    void RecordTransaction()
    {
        if (Service.TryGet<IQVAnalyticsService>() is not { } analytics) return;
        var coins = analytics.ProductFromRewardData([new Reward { ItemID = VirtualCurrencyNames.Cash, Amount = playerReward, Type = RewardType.Currency }]);
        analytics.RecordTransaction(Source, Source, isSink: false, TransactionKind.TRADE, coins, new(), extraParameters: Quest.AnalyticsState().Request("PartyQuestSequence"));
    }
}
