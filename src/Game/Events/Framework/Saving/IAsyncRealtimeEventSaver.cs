namespace Lumavale.Events;

public interface IAsyncRealtimeEventSaver
{
    /// <summary>Completes when the running write ends, also if it fails.</summary>
    Task WaitForSave();
}
