namespace Lumavale.Outside.Adverts;

/// <summary>For a banner, <see cref="Expanded"/> and <see cref="Collapsed"/> take the place of <see cref="Displayed"/> and <see cref="Hidden"/>.</summary>
public enum AdSignal { LoadFailed, DisplayFailed, Displayed, Expanded, Clicked, Hidden, Collapsed, ReceivedReward, RevenuePaid }
