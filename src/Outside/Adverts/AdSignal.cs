namespace Lumavale.Outside.Adverts;

/// <summary>A banner is expanded and collapsed where the others are displayed and hidden.</summary>
public enum AdSignal { LoadFailed, DisplayFailed, Displayed, Expanded, Clicked, Hidden, Collapsed, ReceivedReward, RevenuePaid }
