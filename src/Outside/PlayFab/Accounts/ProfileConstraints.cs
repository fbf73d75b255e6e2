namespace Lumavale.Outside.PlayFab;

/// <summary>What a profile is to show.</summary>
public sealed record ProfileConstraints
{
    public bool ShowDisplayName { get; set; }
    public bool ShowLocations { get; set; }
    public bool ShowPushNotificationRegistrations { get; set; }
    public bool ShowStatistics { get; set; }
}
