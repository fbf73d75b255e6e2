namespace Lumavale.Events;

public interface IAsyncRealtimeEventSaver
{
    /// <summary>Ends when the write that is under way does, however that goes.</summary>
    Task WaitForSave();
}
