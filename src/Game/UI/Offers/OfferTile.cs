namespace Lumavale.UI;

/// <summary>One thing for one price. Its owner fills both, and listens to the button of <see cref="Price"/>.</summary>
public sealed class OfferTile : Component
{
    public required ItemIcon Item { get; set; }

    public required PriceButton Price { get; set; }
}
