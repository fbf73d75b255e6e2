/*
 * Holds one list of calls for each kind of advert event. Each list is created along with this
 * object, so an event that the author leaves out has a list without calls rather than null.
 */
namespace Lumavale.Services;

/// <summary>The calls that an author gives an <see cref="AdManager"/>: <c>&lt;Events OnAdEnded="#Panel.Close"/&gt;</c>.</summary>
public sealed class PersistentAdEvents
{
    public EventList OnAdError { get; set; } = new();
    public EventList OnAdOpened { get; set; } = new();
    public EventList OnAdStarted { get; set; } = new();
    public EventList OnAdClicked { get; set; } = new();
    public EventList OnAdClosed { get; set; } = new();
    public EventList OnAdEnded { get; set; } = new();
    public EventList OnAdReward { get; set; } = new();
    public EventList OnAdRevenuePaid { get; set; } = new();
}
