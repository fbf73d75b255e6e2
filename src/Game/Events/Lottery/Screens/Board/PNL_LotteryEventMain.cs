using Lumavale.Backend;
using Lumavale.Screens.Hub;
using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>
/// The beach: sandcastles to dig in, the word on its line, the sets on their surfboards. It takes the hub's place while it is open. What
/// moves on it only shows what the record already holds, and may be cut short at any time.
/// </summary>
public sealed partial class PNL_LotteryEventMain : UIPanel_Validated
{
    public enum PanelCloseReason { CloseButton, OutOfCurrencyPlay, ConfirmEndEvent }

    const string Hurries = "Hurries";

    static readonly PanelID[] hubPanels = [UIPanelIds.Currency, UIPanelIds.HubNavBar, UIPanelIds.HubWorld];

    public required UI_LotteryEventBoardTile[] boardTiles;
    public required UI_LotteryEventLetter[] letters;
    public required UI_LotteryEventImageSet[] imageSets;
    public required UILocLabelTextMesh TotalTokenLabel { get; set; }
    public required TimerDisplay eventTimer;
    [NeedsAnimator(Parameters = [Hurries])]
    public required Animator timerAnimator;
    public required Tooltip endOfEventOutOfCurrencyTooltip, wordRewardTooltip;
    public required UI_RewardFlyout_Pooled wordReward;
    /// <summary>After the event's end, the tooltip takes the place of the offer.</summary>
    public required SceneObject endOfEventLastChanceTooltip, iapOfferRoot;
    public required SceneObject hintHand;
    public float idleHintTime = 5;

    Action<PanelCloseReason>? onCloseCallback;
    LotteryEventPlayerData? restoredRecord;
    CancellationTokenSource panelClosedCancellationTokenSource = new();
    /// <summary>Time of the player's last action; null while no hint is to come.</summary>
    double? lastActionTimeStamp;
    bool hintHandShown;
    /// <summary>True while another panel is shown before the board.</summary>
    bool isAwaited;

    public static PNL_LotteryEventMain Instance => UIPanelService.GetPanel<PNL_LotteryEventMain>(UIPanelIds.LotteryEventMain);

    /// <summary>True while the board is open, or about to open.</summary>
    public static bool IsInUse => UIPanelService.PanelIsLoaded(UIPanelIds.LotteryEventMain) && (Instance.IsOpen || Instance.isAwaited);

    public int TotalRemainingTiles => boardTiles.Count(tile => !tile.IsPurchased);

    static LotteryEventScriptable Lottery => LotteryEventScriptable.Current;

    static LotteryEventPlayerData Record => Lottery.TypedPlayerEventData;

    bool IsOpen => UIPanelService.ActivePanels.Contains(PanelId);

    CancellationToken EndOfSequences => panelClosedCancellationTokenSource.Token;

    CopyPool<UI_RewardFlyout_Pooled> WordRewards => field ??= new(wordReward);

    /// <summary>Sets a callback that is told, once, how the player left the lottery. Set it before the board is shown, because the board may close at once.</summary>
    public void SetOnCloseCallback(Action<PanelCloseReason>? callback) => onCloseCallback = callback;

    /// <summary>Opens the board when the interlude is over. Until then it already counts as in use.</summary>
    public async Task ShowAfter(Func<Task> interlude)
    {
        isAwaited = true;
        try { await interlude(); }
        finally { isAwaited = false; }
        if (FSM_HubWorld.InMainMenu) UIPanelService.Show(PanelId);
    }

    public void UI_Close()
    {
        if (Lottery.State == LotteryEventStates.Finished)
        {
            if (Record.LotteryEventTokens > 0)
            {
                UIPanelService.Show(UIPanelIds.LotteryEventLastChance);
                return;
            }
            EventManager.Fire(LotteryEvents.EVENT_ENDED, this);
            PNL_LotteryEventEnded.Show(TakeCloseCallback());
        }
        ReportButton("Closed", "lottery_ended", includeEventInformation: true);
        ClosePanel(PanelCloseReason.CloseButton);
    }

    public void ClosePanel(PanelCloseReason reason)
    {
        var callback = TakeCloseCallback();
        ReturnToHub();
        callback?.Invoke(reason);
    }

    public void UI_ShowInfo()
    {
        Haptic();
        UIPanelService.Show(UIPanelIds.LotteryEventInfo);
    }

    public void UI_ShowWordRewardTooltip()
    {
        WordRewards.HideAll();
        foreach (var reward in Lottery.WordMatchRewardData.Rewards) WordRewards.Take().SetupFromItems(_withQuantifier: true, reward);
        wordRewardTooltip.Show();
    }

    public void UI_ShowOutofCurrencyTooltip()
    {
        if (Record.LotteryEventTokens > 0) return;
        if (Lottery.State == LotteryEventStates.Finished)
        {
            endOfEventOutOfCurrencyTooltip.Show();
            return;
        }
        Haptic();
        EventManager.Fire(this, new DefaultButtonPressedEvent());
        UIPanelService.Show(UIPanelIds.LotteryEventOutOfCurrency);
    }

    public void OnTimerExpired() => EventManager.Fire(LotteryEvents.EVENT_EXPIRED, this);

    /// <summary>Returns false unless the board is fully open.</summary>
    public bool AI_AutoPlay()
    {
        if (CurrentState != PanelOnState) return false;
        if (IsTutorialRunning) ProgressFTUE();
        else UI_Close();
        return true;
    }

    /// <summary>Ends all movements and shows the record as it is.</summary>
    public void RefreshAll()
    {
        if (!IsOpen) return;
        if (!Lottery.IsFTUECompleted) RestartFTUE();
        RefreshTimer();
        RefreshTokens();
        RefreshBoardTiles();
        RefreshRewardProgress();
    }

    protected override void OnInit_Validated()
    {
        foreach (var (index, tile) in boardTiles.Index()) tile.SetTileIndex(index);
        if (RealtimeEventService.Find<LotteryEventScriptable>() == null) return;
        RestoreTiles();
        ServerService.OnReFetch += () =>
        {
            // A new login of the same player mustn't cut anything short.
            if (restoredRecord != Record) RestoreTiles();
            return Task.CompletedTask;
        };
        EventManager.Listen(LotteryEvents.EVENT_STARTED, _ => RestoreTiles());
        EventManager.Listen(LotteryEvents.EVENT_RESET, _ => RestoreTiles());
        EventManager.Listen(LotteryEvents.EVENT_REFRESH, _ => RefreshAll());
        EventManager.Listen(LotteryEvents.EVENT_EXPIRED, _ => RefreshTimer());
        EventManager.Listen(LotteryEvents.EVENT_TILE_PURCHASE_FAILED, _ => EV_OnLotteryEventTilePurchaseFailed());
        EventManager.Listen<LotteryEvents.LotteryEventTilePurchased>((_, bought) => Run(PurchaseTile(bought, EndOfSequences)));
        EventManager.Listen<LotteryEvents.LotteryEventTileClaimed>((_, claimed) => Run(ClaimTile(claimed, EndOfSequences)));
        EventManager.Listen<LotteryEvents.LotteryEventDuplicateLetter>((_, twice) => Run(ClaimDuplicateLetter(twice, EndOfSequences)));
        EventManager.Listen<LotteryEvents.LotteryEventIAPOfferPurchased>((_, offer) => Run(OnIAPOfferPurchased(offer.TotalTokensGiven, EndOfSequences)));
        EventManager.Listen<StoreService.ProductDelivered>((_, delivered) =>
        {
            if (delivered is { ProductId: LotteryTokensIAPProduct.Id, IsRequested: false }) Run(ReceiveLateTokens());
        });
    }

    protected override void OnTurnOn()
    {
        if (Lottery.State == LotteryEventStates.Finished && Record.LotteryEventTokens < 1)
        {
            UI_Close();
            return;
        }
        if (!Record.HasSeenPromoPopup) Lottery.SeenPromo();
        LockTiles(false);
        foreach (var panel in hubPanels) UIPanelService.Hide(panel);
        UIPanelService.Show(UIPanelIds.LotteryEventBackground);
        hintHandShown = false;
        endOfEventOutOfCurrencyTooltip.Object.SetActive(false);
        wordRewardTooltip.Object.SetActive(false);
        NoteFirstTokens();
        RefreshAll();
        if (Record.LotteryEventTokens > 0) Array.ForEach(boardTiles, tile => tile.PlayFX());
    }

    protected override void OnTurnOff()
    {
        HideAllFlyouts();
        CancelFTUE();
        UIPanelService.Hide(UIPanelIds.LotteryEventBackground);
        // If something else has closed the board, the callback mustn't wait for the board's next showing.
        if (!isAwaited) onCloseCallback = null;
    }

    /// <summary>A player with tokens who does nothing gets one hint.</summary>
    protected override void OnUpdate()
    {
        if (hintHandShown || lastActionTimeStamp is not { } lastAction || Time.Now - lastAction <= idleHintTime || Record.LotteryEventTokens < 1) return;
        lastActionTimeStamp = null;
        if (IsTutorialRunning || TotalRemainingTiles == 0) return;
        hintHandShown = true;
        hintHand.SetActive(true);
        hintHand.Position = Chance.Pick(Array.FindAll(boardTiles, tile => !tile.IsPurchased)).Object.Position;
    }

    static void Haptic() => Service.TryGet<HapticService>()?.LightImpact();

    void Run(Task sequence) => sequence.Forget(ToString());

    void LockTiles(bool isLocked) => EventManager.Fire(this, new LotteryEvents.LotteryEventLockInput(isLocked));

    Action<PanelCloseReason>? TakeCloseCallback()
    {
        var callback = onCloseCallback;
        onCloseCallback = null;
        return callback;
    }

    /// <summary>Notes that the player has seen the first tokens here, so that the hub needn't lead to them.</summary>
    static void NoteFirstTokens()
    {
        if (Record.LotteryEventTokens >= Lottery.FirstLifetimeRedirectTokenAmount) Lottery.HasSeenFirstLifetimeTokenAmountPopup = true;
    }

    void ReturnToHub()
    {
        NoteFirstTokens();
        Haptic();
        foreach (var panel in hubPanels) UIPanelService.Show(panel);
        EventManager.Fire(this, new LotteryEvents.LotteryEventRefreshed(Lottery.State));
        UI_ClosePopup_Cancel();
    }

    /// <summary>Takes all tiles from the record, which has been replaced or has begun anew.</summary>
    void RestoreTiles()
    {
        restoredRecord = Record;
        foreach (var tile in boardTiles) tile.Restore();
        if (IsOpen && !Lottery.IsOpen) ClosePanel(PanelCloseReason.CloseButton);
        else RefreshAll();
    }

    void EV_OnLotteryEventTilePurchaseFailed()
    {
        // UI_ShowOutofCurrencyTooltip shows nothing while some tokens are left.
        if (Lottery.State == LotteryEventStates.Finished) endOfEventOutOfCurrencyTooltip.Show();
        else UI_ShowOutofCurrencyTooltip();
    }

    void RefreshTimer()
    {
        bool isFinished = Lottery.State == LotteryEventStates.Finished;
        endOfEventLastChanceTooltip.SetActive(isFinished);
        iapOfferRoot.SetActive(!isFinished);
        var left = Lottery.TimeRemaining;
        if (left > TimeSpan.Zero) eventTimer.SetEndTime(Record.EventEndDateTime);
        else eventTimer.SetTextDirectly(new LocID("Countdown_Finished"));
        timerAnimator.SetBool(Hurries, left > TimeSpan.Zero && left.TotalDays < 1);
    }

    /// <summary>Shows the tokens, and starts the wait for the hint anew.</summary>
    void RefreshTokens()
    {
        TotalTokenLabel.SetNumber(Record.LotteryEventTokens);
        lastActionTimeStamp = Time.Now;
        hintHand.SetActive(false);
    }

    void RefreshBoardTiles()
    {
        HideAllFlyouts();
        foreach (var tile in boardTiles) tile.Refresh();
        if (TotalRemainingTiles == 0) Run(ResetBoard(EndOfSequences));
    }

    void RefreshRewardProgress()
    {
        UI_LotteryEventLetter.Spell(letters, Lottery.CurrentWordData, Record.IsLetterClaimed);
        foreach (var (index, set) in imageSets.Index()) set.Refresh(Lottery.GetImageData(index).RewardAmount, Record.ClaimedImageAmounts[index]);
        Run(ClaimWordMatch());
    }
}
