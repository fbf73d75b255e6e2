using Lumavale.Backend;

namespace Lumavale.Events;

public sealed class EndlessOfferPlayerData : EventPlayerData, EndlessOfferClaim.EndlessOfferEventData
{
    public EndlessOfferSkin CurrentSkin;
    public string ScheduleName = "";

    /// <summary>Number of stages claimed, which is also the index of the one on offer.</summary>
    public int CurrentStage { get; set; }
}
