using Lumavale.Backend;
using Lumavale.Screens.Level;

namespace Lumavale.Screens.Hub;

/// <summary>
/// A gift: the box drops in, a tap opens it, a second tap flies the presents into the hub, and the panel closes with "Confirm". The rewards must have been
/// granted before. A gift that can't be shown closes by itself; however it closes, the counters are right afterwards.
/// </summary>
public partial class PNL_GiftBoxOpen : PNL_BaseMatch3Panel, IPrizePopup
{
    const string OpenTrigger = "openBox", CommonOpenState = "ANM_GiftBox_Open";
    const float FadeSeconds = .25f, PauseAfterClaim = .2f;

    public GiftBoxType type;
    public required SceneObject tapToOpen, tapToClaim;
    public required Animator giftBoxAnimator;
    /// <summary>Box, light and texts, which fade out when the presents set off.</summary>
    public required UIGroup everythingButTheRewardsContainer;
    /// <summary>Seconds before each present's flight, and from the last landing to the close.</summary>
    public float delayBetweenParticleSpawns = .3f, WaitForPlayButtonPressAnimTime = .4f;

    /// <summary>Must be set before the panel is shown.</summary>
    [NotAuthored]
    public RewardData? rewardData;

    protected bool playerClickedToOpen, rewardsReadyToClaim, playerClickedToClaim;

    int? coinsBefore;
    IDisposable? counters;
    TaskCompletionSource? rewardsShownSource;
    /// <summary>Cancelled when this showing ends.</summary>
    CancellationTokenSource showing = new();

    /// <summary>Raised when the player claims the presents of a cascade's box; by no other box.</summary>
    public event Action? ClaimsStartedEvent;

    /// <summary>The trigger for the box's own way in; without one, the box simply drops in.</summary>
    protected string? boxEntryParameter => type switch
    {
        GiftBoxType.Wedding => "weddingEntry",
        GiftBoxType.ShortGoals => "shortGoals",
        GiftBoxType.Cascade => "cascadeEntry",
        GiftBoxType.DailyRush or GiftBoxType.DailyRushMonthlyLeaderboard => "dailyRush",
        GiftBoxType.LotteryEvent => "lotteryEvent",
        GiftBoxType.RaceEvent or GiftBoxType.Versus => "christmasEntry",
        GiftBoxType.Survey => "survey",
        _ => null,
    };

    /// <summary>The animator's state that opens the box; at its end the presents can be claimed. A box without this state opens with the common one.</summary>
    protected virtual int boxOpenState => Animator.Hash(type switch
    {
        GiftBoxType.ShortGoals => "ANM_GiftBox_Open_ShortGoals",
        GiftBoxType.DailyRush => "ANM_GiftBox_Open_DailyRush",
        GiftBoxType.DailyRushLeaderboard => "ANM_Chest_Open",
        GiftBoxType.LotteryEvent or GiftBoxType.Survey => "ANM_Honeymoon_Chest_Open",
        GiftBoxType.RaceEvent => "ANM_GiftBox_Open_Idle_Race",
        GiftBoxType.Versus => "ANM_GiftBox_Open_Idle_1v1_Duel",
        _ => CommonOpenState,
    });

    protected CancellationToken Showing => showing.Token;

    public List<Reward> Rewards => rewardData?.Rewards ?? [];

    [NotAuthored]
    public int CoinsBefore { get => coinsBefore ?? Math.Max(0, ServerService.User.Currency.Coins - GiftCoins); set => coinsBefore = value; }

    int GiftCoins => ((IPrizePopup)this).Coins;

    public void SetRewardData(RewardData _data) => (rewardData, coinsBefore) = (_data, null);

    /// <summary>Ends when the presents can be claimed, or this showing is over.</summary>
    public Task WaitRewardsShown() => rewardsShownSource?.Task ?? Task.CompletedTask;

    public void UI_TapToOpen()
    {
        playerClickedToOpen = true;
        tapToOpen.SetActive(false);
    }

    public void UI_TapToClaim()
    {
        if (!rewardsReadyToClaim || playerClickedToClaim) return;
        playerClickedToClaim = true;
        ClaimRewardsSequence().Forget(ToString());
    }

    public async Task ClaimRewardsSequence()
    {
        var token = Showing;
        if (type == GiftBoxType.Cascade)
        {
            UIPanelService.Show(UIPanelIds.InteractionBlockerPanel); // until the cascade's ladder has moved on
            ClaimsStartedEvent?.Invoke();
        }
        tapToClaim.SetActive(false);
        FadeBox(token).Forget(ToString());
        try { await SpawnFlyoutsClaim(token); }
        catch (Exception error) when (error is not OperationCanceledException) { EngineLog.Exception(error, ToString()); }
        await Close(token);
    }

    // ---- Called by the box's animations ----

    public void ANIM_PresentJump() => Service.TryGet<HapticService>()?.LightImpact();

    public void ANIM_PresentLand() => Service.TryGet<HapticService>()?.MediumImpact();

    public void ANM_RewardsAppear() => EventManager.Fire(this, new RewardItemAppearEvent());

    // ---- One showing ----

    protected override void OnShowCalled()
    {
        base.OnShowCalled();
        EndShowing();
        showing = new();
        rewardsShownSource = new();
        if (type == GiftBoxType.Cascade && UIPanelService.PanelIsLoaded(UIPanelIds.InteractionBlockerPanel))
            UIPanelService.Hide(UIPanelIds.InteractionBlockerPanel);
        SetUpInitialValues();
        try { SetupRewardUI(); }
        catch (Exception error)
        {
            // The player owns the rewards already: better no box than one that never opens.
            EngineLog.Exception(error, ToString());
            everythingButTheRewardsContainer.Object.SetActive(false);
            ReleaseWaiter();
            Close(Showing).Forget(ToString());
            return;
        }
        HoldBackCoins();
        OnShowSequencesAsync().Forget(ToString());
        if (type == GiftBoxType.Wedding) UIPanelService.GetPanel<PNL_WeddingComplete>(UIPanelIds.WeddingComplete).LoadCoupleImage().Forget(ToString());
    }

    protected override void OnTurnOff()
    {
        base.OnTurnOff();
        EndShowing();
        PNL_Currency.ToggleAutoRefreshLivesEnabled(true);
    }

    protected virtual async Task OnShowSequencesAsync()
    {
        await Wait.Until(() => playerClickedToOpen, Showing);
        await OpenBoxSequence();
    }

    protected async Task OpenBoxSequence()
    {
        var token = Showing;
        if (type == GiftBoxType.RaceEvent) EventManager.Fire(this, new RaceEvent_GiftboxOpenEvent());
        else EventManager.Fire(this, new DecoGiftboxOpenEvent());
        giftBoxAnimator.SetTrigger(OpenTrigger);
        await giftBoxAnimator.WaitAnimationCompleteAsync(giftBoxAnimator.Find(boxOpenState)?.Hash ?? Animator.Hash(CommonOpenState), token);
        token.ThrowIfCancellationRequested();
        rewardsReadyToClaim = true;
        tapToClaim.SetActive(true);
        ReleaseWaiter();
    }

    void SetUpInitialValues()
    {
        playerClickedToOpen = false;
        rewardsReadyToClaim = false;
        playerClickedToClaim = false;
        everythingButTheRewardsContainer.Opacity = 1;
        everythingButTheRewardsContainer.Object.SetActive(true);
        tapToOpen.SetActive(true);
        tapToClaim.SetActive(false);
        giftBoxAnimator.Rebind();
        if (boxEntryParameter is { } entry) giftBoxAnimator.SetTrigger(entry);
    }

    /// <summary>Keeps the gift's coins off the counter until they fly in.</summary>
    void HoldBackCoins()
    {
        if (GiftCoins <= 0) return;
        counters = PNL_Currency.HoldCounters(lives: false);
        PNL_Currency.SetCurrencyAmount(PNL_Currency.Coins, CoinsBefore);
    }

    async Task FadeBox(CancellationToken token)
    {
        for (float left = FadeSeconds; left > 0; left -= Time.Delta)
        {
            everythingButTheRewardsContainer.Opacity = left / FadeSeconds;
            await Wait.NextFrame(token);
        }
        everythingButTheRewardsContainer.Object.SetActive(false);
    }

    /// <summary>
    /// Closes the panel and changes the hub's state. After a cascade's box, its ladder goes on at once; races and duels change the state themselves.
    /// </summary>
    async Task Close(CancellationToken token)
    {
        await Wait.Seconds(type == GiftBoxType.Cascade ? 0 : PauseAfterClaim + WaitForPlayButtonPressAnimTime, token);
        // The panel closes before the state changes, which would close it with "Cancel".
        UI_ClosePopup_Confirm();
        if (type == GiftBoxType.Cascade) return;
        if (FSM_HubWorld.InHub && !FSM_HubWorld.InMainMenu && type is not (GiftBoxType.RaceEvent or GiftBoxType.Versus))
            FSM_HubWorld.FSM.ChangeState(type == GiftBoxType.Wedding ? HubStates.WeddingComplete : HubStates.MainMenu);
        // After a wedding's gift another of the menu's three buttons is due.
        var hub = FSM_HubWorld.MainMenuPanel;
        hub.SetTaskButtonEnabled(PNL_HubWorld.CalculateTaskButtonEnabled);
        hub.SetNewCoupleButtonEnabled(PNL_HubWorld.CalculateNewCoupleButtonEnabled);
        hub.SetComingSoonButtonEnabled(PNL_HubWorld.CalculateNewContentButtonEnabled);
    }

    void EndShowing()
    {
        showing.Cancel();
        counters?.Dispose();
        ReleaseWaiter();
    }

    void ReleaseWaiter()
    {
        var waiter = rewardsShownSource;
        rewardsShownSource = null;
        waiter?.TrySetResult();
    }
}
