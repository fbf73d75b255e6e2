using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>What other features may do with the currency bar. A currency's code is "CN" for coins, "ST" for stars or "TR" for trophies.</summary>
public interface IPNL_Currency : IUIPanel
{
    /// <summary>Fired before rewards are granted that will then fly to the counters.</summary>
    public readonly record struct OnPreGainRewards(RewardData? RewardData);

    SceneObject StarsContainer { get; }

    SceneObject CoinsContainer { get; }

    void SetCurrencyAmount(string code, int amount);

    /// <summary>The avatar bounces at the next refresh.</summary>
    void TriggerAvatarChanged();

    /// <summary>False stops coins and stars from following the player's record, so that a fly-out can count them up.</summary>
    void ToggleAutoRefreshCurrenyEnabled(bool isEnabled);

    void ToggleAutoRefreshLivesEnabled(bool isEnabled);

    /// <summary>Makes the counter bounce.</summary>
    void PlayPressLabelAnim(string code);

    void ToggleVisibleCurrencies(CurrencySettings settings);

    void SetRayCastable(bool takesInput);
}
