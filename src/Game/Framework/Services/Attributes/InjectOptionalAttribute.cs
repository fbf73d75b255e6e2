namespace Lumavale.Framework;

/// <summary>Like <see cref="InjectAttribute"/>, for services that may be missing; a field is filled early when the service is there early.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class InjectOptionalAttribute(params Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types => types;
}
