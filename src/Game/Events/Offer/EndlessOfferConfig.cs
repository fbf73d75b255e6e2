namespace Lumavale.Events;

/// <summary>A chain of stages, in the order in which they are offered.</summary>
public sealed class EndlessOfferConfig
{
    public string ConfigID { get; set; } = "";

    public List<EndlessOfferItem> OfferItems { get; set; } = [];
}
