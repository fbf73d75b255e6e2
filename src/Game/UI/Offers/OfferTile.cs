namespace Lumavale.UI;

/// <summary>One thing for one price. Its owner fills both, and listens to <c>Price.Button</c>.</summary>
public sealed class OfferTile : Component
{
    public required ItemIcon Item { get; set; }

    public required PriceButton Price { get; set; }
}
