namespace Lumavale.Utilities;

/// <summary>Lets animations and controls run the calls that an author has listed here.</summary>
public sealed class ActionInvokerUtil : Component
{
    public EventList action = new();

    public void InvokeAction() => action.Invoke();
}
