namespace Lumavale.Screens.Level;

/// <summary>The card of a won level, as the events see it.</summary>
public interface IPNL_Reward : IUIPanel
{
    /// <summary>The screen is veiled already: the next showing doesn't fade in.</summary>
    void TriggerNoFadeIn();
}
