/*
 * Describes a player by name, places, push registrations and statistics. ProfileConstraints has a
 * switch for each of these, so an empty list may mean that the part wasn't asked for.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record PlayerProfile
{
    public string PlayerId { get; set; } = "";
    public string? DisplayName { get; set; }
    public List<Location> Locations { get; set; } = [];
    public List<PushRegistration> PushNotificationRegistrations { get; set; } = [];
    public List<Statistic> Statistics { get; set; } = [];

    public sealed record Location(string? CountryCode, string? City);

    public sealed record PushRegistration(string? Platform);

    public sealed record Statistic(string Name, int Value, int Version);
}
