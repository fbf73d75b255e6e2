using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>One stage: bought if it names a product, else paid by an advert or free.</summary>
[AllOrNothing]
public sealed class EndlessOfferItem
{
    [Names(typeof(CatalogueNames))]
    public string productIAP = "";
    public bool adClaim;
    public RewardData customRewards = new();
}
