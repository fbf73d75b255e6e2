using System.Collections.Concurrent;

namespace Lumavale.Engine;

/// <summary>
/// An authored object has at most one component of this class and all that derive from it. An element for one of them, on the copy of a template, changes the
/// component that is there, or replaces it when that is of another class.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class OnePerObjectAttribute : Attribute
{
    static readonly ConcurrentDictionary<Type, Type?> families = new();

    /// <summary>The object's component that rules out another one of this class; null when there is none.</summary>
    internal static Component? FindRival(SceneObject target, Type type) =>
        FamilyOf(type) is { } family ? target.Components.FirstOrDefault(family.IsInstanceOfType) : null;

    /// <summary>This class, or the nearest one above it, that has the attribute; null when none has.</summary>
    static Type? FamilyOf(Type type) =>
        families.GetOrAdd(type, static t =>
            t.IsDefined(typeof(OnePerObjectAttribute), inherit: false) ? t
            : t.BaseType is { } above ? FamilyOf(above)
            : null);
}
