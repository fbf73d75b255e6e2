namespace Lumavale.Framework;

/// <summary>
/// The services (classes or interfaces) that must have finished their essentials before this one starts. Fields declared with exactly
/// one of these types hold the service from then on.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class DependsOnAttribute(params Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types => types;
}
