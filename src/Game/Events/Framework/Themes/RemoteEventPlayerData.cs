namespace Lumavale.Events;

public class RemoteEventPlayerData : EventPlayerData
{
    /// <summary>Of the running or the last instance.</summary>
    public EventTheme Theme;
}
