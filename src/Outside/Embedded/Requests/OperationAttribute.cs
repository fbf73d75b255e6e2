namespace Lumavale.Outside.Embedded;

/// <summary>
/// Marks a static method as the operation "/Api/MethodName". It takes a <see cref="Request"/> and returns the answer's data; null stands for an empty object.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class OperationAttribute(string api = "Client") : Attribute
{
    public string Api => api;

    /// <summary>True when no session is needed.</summary>
    public bool IsLogin { get; init; }
}
