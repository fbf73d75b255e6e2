using System.Collections.Concurrent;

namespace Lumavale.Engine;

/// <summary>
/// An authored object has at most one component of this class and all that derive from it. Naming one of them on the copy of a template means
/// the one that is there: it is filled in where it is of that class, and replaced where it is not.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class OnePerObjectAttribute : Attribute
{
    static readonly ConcurrentDictionary<Type, Type?> families = new();

    /// <summary>The component that stands in the way of a new one of this class.</summary>
    internal static Component? FindRival(SceneObject target, Type type) => FamilyOf(type) is { } family ? target.Components.FirstOrDefault(family.IsInstanceOfType) : null;

    /// <summary>The class that has the attribute, of this one and those above it.</summary>
    static Type? FamilyOf(Type type) =>
        families.GetOrAdd(type, static t => t.IsDefined(typeof(OnePerObjectAttribute), inherit: false) ? t : t.BaseType is { } above ? FamilyOf(above) : null);
}
