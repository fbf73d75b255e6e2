namespace Lumavale.Screens.Level;

/// <summary>The part of the won level's card that events use.</summary>
public interface IPNL_Reward : IUIPanel
{
    /// <summary>Makes the next showing start without a fade-in, because the screen is already covered.</summary>
    void TriggerNoFadeIn();
}
