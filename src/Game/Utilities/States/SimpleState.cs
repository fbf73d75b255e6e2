namespace Lumavale.Utilities;

/// <summary>What a <see cref="SimpleStateMachine"/> does when it enters, updates and leaves a state; each part may be missing.</summary>
public sealed class SimpleState(
    Action<SimpleStateMachine>? enter = null, Action<SimpleStateMachine>? update = null, Action<SimpleStateMachine>? exit = null)
{
    public readonly Action<SimpleStateMachine>? Enter = enter;
    public readonly Action<SimpleStateMachine>? Update = update;
    public readonly Action<SimpleStateMachine>? Exit = exit;
}
