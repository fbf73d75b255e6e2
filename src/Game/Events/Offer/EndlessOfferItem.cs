using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>One stage: bought if it names a product, else paid by an advert or free.</summary>
public sealed class EndlessOfferItem
{
    public string productIAP = "";
    public bool adClaim;
    public RewardData customRewards = new();
}
