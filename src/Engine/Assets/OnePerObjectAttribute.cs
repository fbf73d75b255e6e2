namespace Lumavale.Engine;

/// <summary>
/// An authored object has at most one component of this class and all that derive from it. Naming one of them on the copy of a template means
/// the one that is there: it is filled in where it is of that class, and replaced where it is not.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class OnePerObjectAttribute : Attribute
{
    /// <summary>The component that stands in the way of a new one of this class.</summary>
    internal static Component? FindRival(SceneObject target, Type type)
    {
        for (var family = type; family != null; family = family.BaseType)
            if (family.IsDefined(typeof(OnePerObjectAttribute), inherit: false)) return target.Components.FirstOrDefault(family.IsInstanceOfType);
        return null;
    }
}
