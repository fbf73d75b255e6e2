namespace Lumavale.Events;

public sealed class EndlessOfferSchedule : EventSchedule
{
    public EndlessOfferSkin ScheduleSkin;

    /// <summary>The player's record finds its schedule again by this.</summary>
    public string ScheduleName = "";

    public string ConfigID = "";
}
