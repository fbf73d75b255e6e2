namespace Lumavale.Events;

public class RemoteEventPlayerData : EventPlayerData
{
    /// <summary>Theme of the running or the last instance.</summary>
    public EventTheme Theme;
}
