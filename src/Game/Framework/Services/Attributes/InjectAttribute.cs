namespace Lumavale.Framework;

/// <summary>
/// Services that this one gets once all services have finished their essentials. Fields declared with exactly one of these types hold them from then on.
/// Two services can name each other here.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class InjectAttribute(params Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types => types;
}
