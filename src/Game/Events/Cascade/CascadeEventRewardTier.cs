using System.Text.Json.Serialization;
using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>One rung of the ladder. A tier with several rewards comes as a gift box, and needs a <see cref="customRewardSprite"/>.</summary>
public sealed class CascadeEventRewardTier
{
    /// <summary>Points from the tier below to this one.</summary>
    public int requiredPoints;
    public Picture? customRewardSprite;
    public SpecialRewardTierType SpecialTierType;
    public Reward[] rewards = [];

    [NotAuthored, JsonIgnore]
    public int requiredPointsCumulative;

    /// <summary>How many of the event's points lie in this tier.</summary>
    public int ShareOf(int eventPoints) => Math.Clamp(eventPoints - requiredPointsCumulative + requiredPoints, 0, requiredPoints);

    public void ShowOn(UI_RewardFlyout display)
    {
        if (customRewardSprite != null) display.SetupCustomSprite(customRewardSprite, amount: 0);
        else display.SetupFromItems(_withQuantifier: true, rewards);
    }
}
