/*
 * Subscribes to the StoreManager while enabled, and calls UpdateVisuals once the store's setup has
 * ended and again after each successful purchase.
 */
namespace Lumavale.Services;

/// <summary>Shows something about products, and refreshes it when the store has opened or something was bought.</summary>
public abstract class StoreProductVisualiser : Component
{
    /// <summary>
    /// Stays null until OnEnable finds a manager, which is why OnDisable checks for null.
    /// </summary>
    protected StoreManager storeManager = null!;

    protected abstract void UpdateVisuals();

    protected override void OnEnable()
    {
        if (StoreManager.Instance is not { } manager)
        {
            EngineLog.Error($"{GetType().Name} is unable to test items as there is no StoreManager instance");
            return;
        }
        storeManager = manager;
        // A setup that has already ended may not raise the event again, so the callback runs at
        // once, inside OnEnable. A subclass must therefore prepare what UpdateVisuals needs before
        // it calls the base method.
        if (manager.StoreState is InitialisationState.Initialized or InitialisationState.Failed) StoreInitializedCallback(manager.IsStoreReady);
        else manager.OnStoreInitialised += StoreInitializedCallback;
        manager.OnPurchaseSuccessful += StoreItemSuccessfulModificationCallback;
    }

    protected override void OnDisable()
    {
        // Removing a handler that was never added does nothing, so this suits both branches of
        // OnEnable.
        storeManager?.OnStoreInitialised -= StoreInitializedCallback;
        storeManager?.OnPurchaseSuccessful -= StoreItemSuccessfulModificationCallback;
    }

    protected virtual void StoreInitializedCallback(bool success)
    {
        if (!success) EngineLog.Error($"{GetType().Name} will be unable to display properly, store failed to initialize");
        UpdateVisuals();
    }

    protected virtual void StoreItemSuccessfulModificationCallback(IAPProduct product) => UpdateVisuals();
}
