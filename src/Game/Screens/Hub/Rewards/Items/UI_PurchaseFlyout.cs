using Lumavale.Match3;

namespace Lumavale.Screens.Hub;

/// <summary>Shows a booster or lives that were bought. A time is written on a band; a count is never shown.</summary>
public sealed class UI_PurchaseFlyout : Component
{
    public required ItemIcon Item { get; set; }
    public required Picture livesImage;

    public void Setup(string _boosterId, StandardInfo _amountInfo) => Item.ShowAlone(Match3BoosterService.GetGiftboxBoosterIcon(_boosterId));

    public void SetupTimed(string _boosterOrLivesId, TimedInfo _timedInfo)
    {
        bool isLives = _boosterOrLivesId == UI_RewardFlyout.InfiniteLives;
        Item.ShowTimed(isLives ? livesImage : Match3BoosterService.GetGiftboxBoosterIcon(_boosterOrLivesId), default);
        _timedInfo.WriteTo(Item.Duration, "Flyout_Minutes", "Flyout_Hours");
    }
}
