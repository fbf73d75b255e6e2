namespace Lumavale.Utilities;

/// <summary>Lets animations and controls set off whatever an author has put together here.</summary>
public sealed class ActionInvokerUtil : Component
{
    public EventList action = new();

    public void InvokeAction() => action.Invoke();
}
