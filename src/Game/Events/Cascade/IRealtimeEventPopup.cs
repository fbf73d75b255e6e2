namespace Lumavale.Events;

/// <summary>A panel that its event fills before it is shown.</summary>
public interface IRealtimeEventPopup<in TEventScriptable>
{
    void SetupEventPopup(TEventScriptable _eventScriptable);
}
