using Lumavale.Backend;
using Lumavale.Outside.Analytics;
using Lumavale.Screens.Hub;
using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>Shows the share of the prize, which has been granted. One tap ends the count, the next sends the coins to the purse, the last leads home.</summary>
public sealed class PNL_PartyQuestReward : UIPanel_Validated
{
    const string Impact = "OnImpact", Source = "partyQuestReward";

    public required UILocLabelTextMesh Heading { get; set; }
    public required UILocLabelTextMesh AmountLabel { get; set; }
    public required UILocLabelTextMesh coinWidgetLabel;
    public required UILocLabelTextMesh Hint { get; set; }
    /// <summary>Faces of the other winners. If there are more winners than faces, the rest isn't shown.</summary>
    public required SceneObject[] OtherAvatars { get; set; }
    [NeedsAnimator(Parameters = [Impact])]
    public required Animator RewardAnimator { get; set; }
    [NeedsAnimator(Parameters = [Impact])]
    public required Animator coinWidgetAnimator;
    public required UI_LotteryCoinFlyout coinFlyout;
    public required SceneObject CoinTarget { get; set; }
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
        LocID heading = otherPlayerCount switch { 0 => "Party_RewardAlone", 1 => "Party_RewardWithOne", _ => "Party_RewardShared" };
        Heading.Set(heading, [LocSubstring.Number(otherPlayerCount)]);
        Hint.Set("Gift_TapToClaim");
        AmountLabel.SetNumber(0);
        RewardAnimator.Object.SetActive(true);
        coinWidgetAnimator.Object.SetActive(false);
        OtherAvatars.SetActiveAll(false);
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
            AmountLabel.SetNumber((long)playerReward * step / rewardIncrements);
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
        AmountLabel.SetNumber(playerReward);
        RewardAnimator.SetTrigger(Impact);
    }

    async Task ShowOtherWinners()
    {
        foreach (var (index, winner) in OtherAvatars.Take(otherPlayerCount).Index())
        {
            await Wait.Seconds(otherAvatarRevealDelay);
            winner.GetBelow<PF_Avatar>(includeInactive: true)!.ShowRival(Quest.AvatarSeedOffset + index + 1);
            winner.SetActive(true);
        }
    }

    /// <summary>Flies the coins to the player. The prize itself was granted before.</summary>
    async Task ClaimRewardAsync()
    {
        phase = Phase.Flying;
        Hint.Object.SetActive(false);
        try
        {
            RecordTransaction();
            int before = ServerService.User.Currency.Coins - playerReward;
            EventManager.Fire(this, new PartyQuest_Reward_GoldFlyoutEvent());
            coinWidgetAnimator.Object.Get<ShowHideTweenAnimator>()!.Show();
            coinWidgetLabel.SetNumber(before);
            RewardAnimator.Object.SetActive(false);
            coinFlyout.Object.SetActive(true);
            await coinFlyout.Play(playerReward, CoinTarget, share =>
            {
                Haptic();
                coinWidgetAnimator.SetTrigger(Impact);
                coinWidgetLabel.SetNumber(before + (int)MathF.Round(playerReward * share));
            }, CancellationToken.None);
        }
        finally
        {
            phase = Phase.Claimed;
            Hint.Set("Wedding_Tap");
            Hint.Object.SetActive(true);
        }
    }

    void RecordTransaction()
    {
        if (Service.TryGet<IQVAnalyticsService>() is not { } analytics) return;
        var coins = analytics.ProductFromRewardData([new Reward { ItemID = VirtualCurrencyNames.Cash, Amount = playerReward, Type = RewardType.Currency }]);
        analytics.RecordTransaction(
            Source, Source, isSink: false, TransactionKind.TRADE, coins, new(), extraParameters: Quest.AnalyticsState().Request("PartyQuestSequence"));
    }
}
