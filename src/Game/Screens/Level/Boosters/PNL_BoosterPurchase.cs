using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>
/// Sells three boosters of one kind for coins, and leads back to where the player wanted them. In a level, the player then holds one of them.
/// </summary>
public sealed class PNL_BoosterPurchase : PNL_BaseMatch3Panel, IBoosterPurchasePanel
{
    const int PurchaseAmount = 3;

    string boosterType = "";
    bool isBuying;

    public required ItemIcon BoosterIcon { get; set; }

    public required UILocLabelBase HeaderText, BoosterDescription;

    public required PriceButton PurchaseCost { get; set; }

    long? BoosterCost => Match3.Match3Api.PriceOf(boosterType, PurchaseAmount);

    bool CanPay => PlayerData.SCCount - Match3.PromisedCoins >= BoosterCost;

    bool TakesPresses => !isBuying && FSM_Match3.FSM.IsInState(Match3States.PurchaseBooster);

    public void SetUpPanelForBooster(string boosterId)
    {
        boosterType = boosterId;
        PurchaseCost.Object.SetActive(BoosterCost != null);
        if (BoosterCost is { } cost) PurchaseCost.SetPrice(cost, CanPay);
        BoosterIcon.ShowCount(Match3BoosterService.GetTooltipBoosterIcon(boosterId), PurchaseAmount);
        HeaderText.Set(BoosterTypes.GetTitleLocID(boosterId));
        BoosterDescription.Set(BoosterTypes.GetBodyLocID(boosterId));
    }

    public async Task UI_PurchaseButtonClicked()
    {
        if (!TakesPresses) return;
        if (!CanPay)
        {
            EventManager.Fire(this, new PregamePowerupBuyFailEvent());
            await StoreVisit.Run();
            SetUpPanelForBooster(boosterType);
        }
        else if (await Buy())
        {
            UI_CloseBoosterPopup();
            if (FSM_Match3.FSM.IsInState(Match3States.PlayLevel)) PNL_M3_BoosterToolTip.TakeIntoHand(boosterType);
        }
    }

    public void UI_CloseBoosterPopup()
    {
        if (!TakesPresses) return;
        if (FSM_Match3.FSM.PreviousState is { } previous) FSM_Match3.FSM.ChangeState(previous);
        else EngineLog.Error("No previous match3 fsm state");
    }

    /// <summary>Buys the boosters. When this fails, the player has been told.</summary>
    async Task<bool> Buy()
    {
        isBuying = true;
        SetInteractable(false);
        try
        {
            EventManager.Fire(this, new PregamePowerupBuyEvent());
            var purchase = Match3.Match3Api.PurchaseBooster(boosterType, PurchaseAmount);
            var outcome = await AsyncCall.Try(purchase, loadingScreenType: AsyncCall.LoadingScreenType.None, rethrowException: false);
            return outcome.Successful;
        }
        finally
        {
            isBuying = false;
            SetInteractable(true);
        }
    }
}
