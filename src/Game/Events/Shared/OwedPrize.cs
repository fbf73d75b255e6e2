using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>A prize with the id under which it is always claimed. So it is paid once, even when a claim that seemed to fail was carried out.</summary>
public sealed record OwedPrize(string Id, RewardData Rewards)
{
    public static OwedPrize Of(RewardData rewards) => new(Guid.NewGuid().ToString("N"), rewards);
}
