namespace Lumavale.LevelFlow;

/// <summary>The popup of the state "PurchaseBooster".</summary>
public interface IBoosterPurchasePanel
{
    /// <summary>Called right after the popup is shown.</summary>
    void SetUpPanelForBooster(string boosterId);
}
