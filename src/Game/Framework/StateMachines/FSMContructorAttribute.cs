namespace Lumavale.Framework;

/// <summary>
/// Marks a static method that adds a feature's states and transitions to the root state machine; it takes a <see cref="StateMachineConstructor"/>.
/// Methods with a lower order are called first.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FSMContructorAttribute(int callOrder = 0) : Attribute
{
    public int CallOrder => callOrder;
}
