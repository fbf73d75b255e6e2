namespace Lumavale.Outside.Embedded;

/// <summary>Makes a static method the answer to "/Api/MethodName". It takes a <see cref="Request"/> and returns the answer's data; none is an empty object.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class OperationAttribute(string api = "Client") : Attribute
{
    public string Api => api;

    /// <summary>Needs no session.</summary>
    public bool IsLogin { get; init; }
}
