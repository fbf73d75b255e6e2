namespace Lumavale.Events;

public readonly record struct EndlessOfferClosedEvent(int ClaimedOffers)
{
    public bool AcceptedClaims => ClaimedOffers > 0;
}
