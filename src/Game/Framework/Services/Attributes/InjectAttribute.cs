namespace Lumavale.Framework;

/// <summary>
/// The services that fields declared with exactly one of these types hold once all services have finished their essentials.
/// Two services can name each other here.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class InjectAttribute(params Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types => types;
}
