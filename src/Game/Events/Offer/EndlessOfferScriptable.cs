using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.Outside.Analytics;
using Lumavale.Outside.AppStore;
using Lumavale.Outside.Embedded;
using Lumavale.Screens.Hub;
using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>
/// A chain of gifts that are taken strictly in order: free, for an advert, or bought. A free stage counts as taken while its claim is still on
/// the way, and is put back if that fails for good; its gifts are shown when they have come. A stage that is paid keeps the offer open until its
/// bundle has come and is claimed.
/// </summary>
public sealed class EndlessOfferScriptable : RealtimeEventScriptable<EndlessOfferPlayerData, EndlessOfferSchedule>, IRefreshableRealtimeEvent
{
    /// <summary>The offer starts for players above this level.</summary>
    public int unlockLevel = 18;

    public EndlessOfferConfig[] configs = [];

    Task? currentClaimTask;

    public static EndlessOfferScriptable? Current => RealtimeEventService.Find<EndlessOfferScriptable>();

    public EndlessOfferSkin Theme => Data.CurrentSkin;

    public int RemainingRewards => Data.CurrentStage < 0 ? 0 : Math.Max(0, (GetCurrentConfig()?.OfferItems.Count ?? 0) - Data.CurrentStage);

    /// <summary>True when there is something to take.</summary>
    public bool IsOnOffer => EventEnabled && RemainingRewards > 0;

    /// <summary>Only the hub ends an instance, so one may be over and still active.</summary>
    public bool IsTimeUp => Now >= Data.EventEndDateTime;

    /// <summary>An order that is still on its way counts, too, unless the next offer is due: <see cref="FindBundle"/> then finds its stage.</summary>
    protected override bool OwesPlayer
    {
        get
        {
            if (base.OwesPlayer) return true;
            if (CurrentItem is not { productIAP: not "" } onOffer) return false;
            return GetIAPItem() != null || (!HoldsUpAnother && LocalAppStore.Current.OpenOrders.Any(order => order.ProductId == onOffer.productIAP));
        }
    }

    EndlessOfferPlayerData Data => TypedPlayerEventData;

    EndlessOfferItem? CurrentItem => GetCurrentConfig()?.OfferItems.ElementAtOrDefault(Data.CurrentStage);

    public override EndlessOfferSchedule? GetUsedSchedule() =>
        Data.EventIsActive ? Array.Find(eventSchedules, schedule => schedule.ScheduleName == Data.ScheduleName) : null;

    public EndlessOfferConfig? GetCurrentConfig() =>
        GetUsedSchedule() is { } schedule ? Array.Find(configs, config => config.ConfigID == schedule.ConfigID) : null;

    /// <summary>A bundle of the offer that was bought and not claimed yet.</summary>
    public IInventoryItem? GetIAPItem() => ServerService.User.Inventory?.Items.FirstOrDefault(item =>
        item.ItemClass == "store_bundle"
            && ServerService.GetCatalogItem(item.ItemId, ignoreHidden: true)?.ItemTags.Contains(ItemTags.EndlessOfferIAPTag) == true);

    public override void InitializeEvent()
    {
        base.InitializeEvent();
        User.CustomUpdaterCallbacks[CommonResponseKeys.EndlessOfferEventData] = UpdateEndlessOfferData;
        QVAnalyticsService.AddAutofillGetter("endlessOfferTimeRemaining", () => (long)(Data.EventEndDateTime - Now).TotalSeconds);
        QVAnalyticsService.AddAutofillGetter("endlessOfferSequence", () => Data.CurrentStage);
    }

    /// <summary>While an offer runs, analytics gets 0 for the points of the cascade event, except in a level's own report.</summary>
    public override void FillAnalytics(Dictionary<string, object?> parameters)
    {
        if (Data.EventIsActive && parameters.ContainsKey("totalCascadePoints") && parameters.ReportedLevelResult() == null)
            parameters["totalCascadePoints"] = 0;
    }

    public override bool CanStartEvent() => unlockLevel < ServerService.User.CoreData.Match3Level && base.CanStartEvent();

    public override void TryEndEvent(bool save = true)
    {
        if (IsTimeUp) base.TryEndEvent(save);
    }

    public async Task ClaimRewards()
    {
        if (FindBundle() is not { } late) return;
        await Claim(late);
        LatePrizes.Present(late.Item.customRewards, Task.CompletedTask).Forget("Presenting a gift that was paid for");
    }

    public Task<bool> RefreshEvent()
    {
        WithOneSave(() => TryEndEvent());
        return Task.FromResult(false);
    }

    public Task<bool> RefreshEventLate()
    {
        bool hasStarted = false;
        WithOneSave(() => hasStarted = TryStartEvent());
        if (!hasStarted) return Task.FromResult(false);
        EventManager.Fire(this, new EventParams.HubWorld.ChangeState(HubStates.EndlessOffer));
        return Task.FromResult(true);
    }

    // ---- Claims ----

    /// <summary>
    /// Takes the stage on offer; true when it was taken. For a stage that an advert pays it returns false, and calls <paramref name="completeBuy"/> once the
    /// advert has been watched.
    /// </summary>
    public async Task<bool> ClaimStage(Action completeBuy)
    {
        await WaitForPreviousTask();
        switch (CurrentItem)
        {
            case null:
                EngineLog.Warning("Failed to find schedule for endless offer event!"); // It may have ended since the click.
                return false;
            case { productIAP: not "" } paid:
                var buying = Buy(paid);
                // This task never fails: only the buyer hears of a failure.
                currentClaimTask = Task.WhenAny(buying);
                await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, buying);
                return await buying;
            case { adClaim: true } watched:
                Service.Get<AdService>().ShowRewardedVideo(() =>
                {
                    if (CurrentItem == watched) TakeWatched(watched).Forget("A gift for an advert");
                }, AdPlacementId.RV_EndlessOffer);
                return false;
            case { customRewards.Rewards.Count: > 0 } free:
                return await Take(free, fromAd: false);
            default:
                EngineLog.Error("Failed to find rewards in endless offer item!");
                return false;
        }

        async Task TakeWatched(EndlessOfferItem item)
        {
            if (await Take(item, fromAd: true)) completeBuy();
        }
    }

    /// <summary>Claims a bundle that was bought. True when it belongs to the stage on offer.</summary>
    public async Task<bool> AutoClaimGenericIAP()
    {
        if (FindBundle() is not { } bundle) return false;
        var onOffer = CurrentItem;
        await Claim(bundle);
        return bundle.Item == onOffer;
    }

    /// <summary>Waits for an advert, then behind the blocker for the last claim or purchase, so that the offer doesn't end before they do.</summary>
    public async Task WaitForPreviousTask()
    {
        while (Service.TryGet<AdService>() is { IsShowingAd: true }) await Wait.NextFrame();
        if (currentClaimTask is { IsCompleted: false } running) await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, running);
    }

    protected override void SetNewEventData(EndlessOfferSchedule schedule)
    {
        Data.CurrentSkin = schedule.ScheduleSkin;
        Data.ScheduleName = schedule.ScheduleName;
        Data.CurrentStage = 0;
    }

    async Task<bool> Take(EndlessOfferItem item, bool fromAd)
    {
        var claim = ClaimFree(item, fromAd);
        currentClaimTask = claim;
        await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, claim);
        return await claim;
    }

    /// <summary>Claims a stage that isn't paid for. If that fails, it tells the player and returns false.</summary>
    async Task<bool> ClaimFree(EndlessOfferItem item, bool fromAd)
    {
        var record = Data;
        int stage = Data.CurrentStage;
        string name = TransactionName;
        var answer = Send(item, stage, bundleInstanceId: null);
        record.CurrentStage++;
        try
        {
            var response = (await answer).To<AzureResponseCommon>();
            if (Service.TryGet<IQVAnalyticsService>() is { } analytics)
                analytics.RecordTransaction(
                    fromAd ? "endlessOfferAd" : "endlessOffer", name, isSink: false, TransactionKind.PURCHASE,
                    analytics.ProductFromServerResponse(response), new());
            return true;
        }
        catch (Exception) when (answer.IsFaulted)
        {
            record.CurrentStage = stage;
            AsyncCall.ShowErrorPopup(new LocID("Error_NotSaved")).Forget("Telling about a gift that did not come");
            return false;
        }
    }

    /// <summary>
    /// A bundle that was bought, and the stage that it pays. This is the stage on offer, unless the payment has come weeks late and another stage names
    /// the bundle.
    /// </summary>
    (EndlessOfferItem Item, int Stage, string InstanceId)? FindBundle()
    {
        if (GetIAPItem() is not { } bundle) return null;
        var named = configs.SelectMany(config => config.OfferItems.Index()).Where(stage => stage.Item.productIAP == bundle.ItemId).ToList();
        if (CurrentItem is { productIAP: not "" } onOffer && (onOffer.productIAP == bundle.ItemId || named.Count == 0))
            return (onOffer, Data.CurrentStage, bundle.ItemInstanceId);
        return named is [var (index, item), ..] ? (item, index, bundle.ItemInstanceId) : null;
    }

    Task Claim((EndlessOfferItem Item, int Stage, string InstanceId) bundle)
    {
        EventManager.Fire(this, new IPNL_Currency.OnPreGainRewards(bundle.Item.customRewards));
        return AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, Send(bundle.Item, bundle.Stage, bundle.InstanceId));
    }

    async Task<bool> Buy(EndlessOfferItem item)
    {
        if (GetIAPItem() == null)
        {
            var store = Service.Get<StoreService>();
            store.OnStoreTransaction += Describe;
            try
            {
                if (!await store.Buy(item.productIAP)) return false;
            }
            finally { store.OnStoreTransaction -= Describe; }
        }
        return await AutoClaimGenericIAP();

        StoreService.StoreTransactionDetails Describe(StoreService.StoreTransactionDetails details)
        {
            var analytics = Service.Get<IQVAnalyticsService>();
            var product = analytics.MergeProducts(details.GainProduct, analytics.ProductFromRewardData(item.customRewards.Rewards));
            return new(product, TransactionName, "endlessOfferIAP");
        }
    }

    string TransactionName => $"EndlessOffer_{Data.ScheduleName}_{Data.CurrentStage}";

    /// <summary>The request is built once, so that a second attempt names the same stage.</summary>
    async Task<JsonNode> Send(EndlessOfferItem item, int stage, string? bundleInstanceId)
    {
        if (EventSaver is not RealtimeEventSaverPlayFab) throw new InvalidOperationException("No playfab event saver set!");
        var request = new EndlessOfferClaim.Request
        {
            ClaimStage = stage,
            RewardData = item.customRewards,
            PlrData = PlrData,
            EndlessOfferDataKey = DataKey,
            IAPItemInstanceID = bundleInstanceId,
        };
        JsonNode? answer = null;
        await RunClaim(async () => answer = await CallBackend(ServerService.User, request));
        return answer ?? throw new InvalidOperationException("No reward structure!");
    }

    void UpdateEndlessOfferData(JsonNode json) => TakeInAnswer(json, "endless offer");
}
