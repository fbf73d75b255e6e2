using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>A prize with the id under which it is asked for, however often: a claim that seemed to fail may have been carried out.</summary>
public sealed record OwedPrize(string Id, RewardData Rewards)
{
    public static OwedPrize Of(RewardData rewards) => new(Guid.NewGuid().ToString("N"), rewards);
}
