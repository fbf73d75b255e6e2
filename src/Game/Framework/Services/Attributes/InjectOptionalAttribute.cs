namespace Lumavale.Framework;

/// <summary>
/// Like <see cref="InjectAttribute"/>, for services that may be missing. A service that starts before this one is in its field from the beginning.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class InjectOptionalAttribute(params Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types => types;
}
