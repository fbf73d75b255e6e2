using System.Globalization;
using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>
/// The chain as balloons on their way down: the one in front can be taken, then the others follow and a new one comes from afar. It opens from
/// the hub, and from a level without moves.
/// </summary>
public sealed class PNL_EndlessOffer : UIPanel
{
    const string LastOpenKey = "EndlessOfferLastOpen";
    const float CardMovementStaggerTime = .1f, ClaimObjectStagger = .25f;

    readonly List<UI_EndlessOfferCard> endlessOfferCards = [];
    readonly List<SceneObject> spawnedClaimObjects = [];
    CancellationTokenSource? animation;
    bool isBusy;
    int collectedOffers;

    public required UI_EndlessOfferCard EndlessOfferCardTemplate { get; set; }

    /// <summary>Slots from the front. Each gives its card a place and a size.</summary>
    public required SceneObject[] CardSlotPositions { get; set; }

    public required SceneObject NewCardPosition { get; set; }
    public required SceneObject ClaimObjectTemplate { get; set; }
    public required SceneObject NeedClaimTooltip { get; set; }
    public required TimerDisplay Timer { get; set; }
    public required UIImage Background { get; set; }
    public required UIImage Sky { get; set; }
    public required UIImage Clouds { get; set; }

    /// <summary>Ropes from the front. Each is shown while there is a stage at its far end.</summary>
    public required SceneObject[] Ties { get; set; }

    /// <summary>Balloons too far away to have a card, the farthest first.</summary>
    public required UIImage[] FarBalloons { get; set; }

    public static DateTime LastOpen
    {
        get => long.TryParse(Preferences.GetString(LastOpenKey, "0"), out long ticks) && (ulong)ticks <= (ulong)DateTime.MaxValue.Ticks
            ? new DateTime(ticks, DateTimeKind.Utc)
            : default;
        set => Preferences.Set(LastOpenKey, value.Ticks.ToString(CultureInfo.InvariantCulture));
    }

    static EndlessOfferScriptable Offer => EndlessOfferScriptable.Current!;

    static int Stage => Offer.TypedPlayerEventData.CurrentStage;

    public void UI_BuyCurrentStage(UI_EndlessOfferCard card)
    {
        if (card == endlessOfferCards[0] && !isBusy && animation == null)
        {
            BuyCurrentStage().Forget("Taking a gift");
            return;
        }
        NeedClaimTooltip.SetActive(false);
        NeedClaimTooltip.SetActive(true); // A hint that is open already opens anew.
        card.PlayLockedTween();
    }

    public async Task UI_ClosePopup()
    {
        await Offer.WaitForPreviousTask();
        if (FSM_HubWorld.InHub && FSM_HubWorld.FSM.IsInState(HubStates.EndlessOffer)) FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
        else if (!IsPanelClosed) UI_ClosePopup_Cancel();
    }

    protected override void OnTurnOn()
    {
        base.OnTurnOn();
        UIButtonClickedEvent.Fire(this, PanelId.ToString(), "Open", screenType: "endless_offer");
        LastOpen = RealtimeEventService.CurrentUTCDateTimeInternal;
        collectedOffers = 0;
        var look = OfferLook.Current;
        Background.Picture = look.Background;
        Background.Sides = look.Sides;
        Sky.Tint = look.Sky;
        Clouds.Tint = look.Clouds;
        Timer.SetEndTime(Offer.PlayerEventData.EventEndDateTime, resetCompleted: true);
        SetupDefaultCards();
    }

    protected override void OnTurnOff()
    {
        StopAnimation();
        EventManager.Fire(this, new EndlessOfferClosedEvent(collectedOffers));
        base.OnTurnOff();
    }

    public void SetupDefaultCards()
    {
        StopAnimation();
        UILayout.Now(); // the slots have other places in a wide window
        NeedClaimTooltip.SetActive(false);
        foreach (var shown in spawnedClaimObjects) shown.SetActive(false);
        ShowTies();
        var stages = Offer.GetCurrentConfig()?.OfferItems ?? [];
        // There is one card more than slots, because a new one comes while the one in front still leaves.
        while (endlessOfferCards.Count <= CardSlotPositions.Length) endlessOfferCards.Add(Copy(EndlessOfferCardTemplate.Object).Get<UI_EndlessOfferCard>()!);
        foreach (var (index, card) in endlessOfferCards.Index())
        {
            card.Object.SetActive(index < CardSlotPositions.Length && index < Offer.RemainingRewards);
            card.Object.SiblingIndex = 0;
            if (!card.Object.IsActive) continue;
            card.PlaceAt(CardSlotPositions[index]);
            card.Setup(stages[Stage + index], Stage + index, active: index == 0);
        }
    }

    void ShowTies()
    {
        foreach (var (index, tie) in Ties.Index()) tie.SetActive(index + 1 < Offer.RemainingRewards);
        foreach (var (index, balloon) in FarBalloons.Index())
            balloon.Picture = OfferLook.Current.BalloonOf(Stage + Ties.Length + FarBalloons.Length - 1 - index);
    }

    async Task BuyCurrentStage()
    {
        int previousStage = Stage;
        bool isTaken;
        isBusy = true;
        // For an advert the answer is false, and the callback runs once the advert has been watched.
        try { isTaken = await Offer.ClaimStage(() => CompleteBuy(previousStage).Forget("Showing a gift")); }
        catch (Exception error)
        {
            EngineLog.Exception(error, "Taking a gift");
            await AsyncCall.ShowErrorPopup(new LocID("Error_NotSaved"));
            return;
        }
        finally { isBusy = false; }
        if (isTaken) await CompleteBuy(previousStage);
    }

    async Task CompleteBuy(int previousStage)
    {
        collectedOffers++;
        if (IsPanelClosed) return;
        if (Stage != previousStage && Offer.GetCurrentConfig() is { } config)
        {
            StopAnimation();
            var running = new CancellationTokenSource();
            animation = running;
            try { await AnimateStages(config.OfferItems, previousStage, running.Token); }
            catch (OperationCanceledException) { return; }
            finally
            {
                if (animation == running) animation = null;
            }
        }
        if (Offer.RemainingRewards < 1) await UI_ClosePopup();
    }

    async Task AnimateStages(List<EndlessOfferItem> stages, int firstStage, CancellationToken token)
    {
        var taken = endlessOfferCards[0];
        await Task.WhenAll(taken.PlayBuyAnim(token), ShowPurchaseObjects(stages[firstStage].customRewards, taken, token));
        List<Task> movements = [taken.PlayHideAnimation(token)];
        ShowTies();
        endlessOfferCards.RemoveAt(0);
        endlessOfferCards.Add(taken);
        foreach (var (index, slot) in CardSlotPositions.Take(stages.Count - firstStage - 1).Index())
        {
            await Wait.Seconds(CardMovementStaggerTime, token);
            var card = endlessOfferCards[index];
            if (index == CardSlotPositions.Length - 1)
            {
                card.Object.SetActive(true);
                card.Object.SiblingIndex = 0;
                card.PlaceAt(NewCardPosition);
                card.Setup(stages[firstStage + index + 1], firstStage + index + 1, active: false);
            }
            movements.Add(Move(card, slot, opens: index == 0));
        }
        await Task.WhenAll(movements);
        taken.Object.SetActive(false);

        async Task Move(UI_EndlessOfferCard card, SceneObject slot, bool opens)
        {
            await card.PlayMovementAnimation(slot, token);
            if (opens) await card.Unlock(token);
        }
    }

    async Task ShowPurchaseObjects(RewardData rewards, UI_EndlessOfferCard card, CancellationToken token)
    {
        foreach (var (index, reward) in rewards.Rewards.Index())
        {
            EventManager.Fire(this, new RewardComesHomeEvent(reward.ItemID, reward.Amount));
            if (spawnedClaimObjects.Count == index) spawnedClaimObjects.Add(Copy(ClaimObjectTemplate));
            var shown = spawnedClaimObjects[index];
            shown.SetActive(false);
            shown.SetActive(true);
            shown.Position = card.GetRewardPosition(index);
            shown.GetBelow<UI_RewardFlyout>()!.SetupFromItems(_withQuantifier: true, reward);
            OfferCues.RewardShown(this);
            await Wait.Seconds(ClaimObjectStagger, token);
        }
    }

    void StopAnimation()
    {
        var running = animation;
        animation = null;
        running?.Cancel();
    }

    static SceneObject Copy(SceneObject template) => template.Instantiate(template.Parent);
}
