namespace Lumavale.Events;

public sealed class EndlessOfferSchedule : EventSchedule
{
    public EndlessOfferSkin ScheduleSkin;

    /// <summary>Name by which the player's record finds its schedule.</summary>
    public string ScheduleName = "";

    public string ConfigID = "";
}
