using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>The currency bar, as others see it. A code is "CN" for coins, "ST" for stars or "TR" for trophies.</summary>
public interface IPNL_Currency : IUIPanel
{
    /// <summary>These rewards are about to be granted, and fly-outs will show them.</summary>
    public readonly record struct OnPreGainRewards(RewardData? RewardData);

    SceneObject StarsContainer { get; }

    SceneObject CoinsContainer { get; }

    void SetCurrencyAmount(string code, int amount);

    /// <summary>The avatar celebrates at the next refresh.</summary>
    void TriggerAvatarChanged();

    /// <summary>Off: coins and stars don't follow the player's record, so that a fly-out can count them up.</summary>
    void ToggleAutoRefreshCurrenyEnabled(bool isEnabled);

    void ToggleAutoRefreshLivesEnabled(bool isEnabled);

    /// <summary>The counter bounces.</summary>
    void PlayPressLabelAnim(string code);

    void ToggleVisibleCurrencies(CurrencySettings settings);

    /// <summary>Off: the bar takes no input.</summary>
    void SetRayCastable(bool takesInput);
}
