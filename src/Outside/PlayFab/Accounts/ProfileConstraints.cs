namespace Lumavale.Outside.PlayFab;

/// <summary>The parts of a profile to ask for.</summary>
public sealed record ProfileConstraints
{
    public bool ShowDisplayName { get; set; }
    public bool ShowLocations { get; set; }
    public bool ShowPushNotificationRegistrations { get; set; }
    public bool ShowStatistics { get; set; }
}
