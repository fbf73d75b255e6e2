namespace Lumavale.Utilities;

/// <summary>
/// Tells code and authored listeners that an animation has reached a certain point. When it sits on the root, a state calls it by
/// <c>&lt;Call At=".3" Do="#.RunNamedCallback(Impact)"/&gt;</c>.
/// </summary>
public sealed class AnimatorCallback : Component
{
    readonly Dictionary<string, Action?> namedCallbacks = [];

    /// <summary>Raised for the callback without a name.</summary>
    public event Action? Callback;

    public EventList EngineCallback { get; set; } = new();

    public List<NamedCallbackEngineEvent> NamedEngineCallbacks { get; set; } = [];

    public void RunCallback()
    {
        Callback?.Invoke();
        EngineCallback.Invoke();
    }

    public void RunNamedCallback(string callback)
    {
        NamedEngineCallbacks.Find(named => named.Name == callback)?.Callback.Invoke();
        namedCallbacks.GetValueOrDefault(callback)?.Invoke();
    }

    public void SubscribeNamedCallback(string callback, Action action) =>
        namedCallbacks[callback] = namedCallbacks.GetValueOrDefault(callback) + action;

    public void UnsubscribeNamedCallback(string callback, Action action) =>
        namedCallbacks[callback] = namedCallbacks.GetValueOrDefault(callback) - action;

    /// <summary>Forgets the listeners that code has added; authored ones stay.</summary>
    public void ClearCallback() => Callback = null;

    /// <inheritdoc cref="ClearCallback"/>
    public void ClearNamedCallbacks() => namedCallbacks.Clear();
}

public sealed class NamedCallbackEngineEvent
{
    public required string Name { get; set; }
    public EventList Callback { get; set; } = new();
}
