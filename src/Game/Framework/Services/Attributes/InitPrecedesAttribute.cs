namespace Lumavale.Framework;

/// <summary>The services that wait for this one, as if they depended on it. Services that aren't started are ignored.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class InitPrecedesAttribute(params Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types => types;
}
