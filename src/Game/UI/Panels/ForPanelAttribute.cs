using System.Reflection;

namespace Lumavale.UI;

/// <summary>Names the panels that have to be of this class, since whoever shows them relies on what it does. Any other panel is refused there.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ForPanelAttribute(params string[] ids) : Attribute
{
    static readonly Lazy<Dictionary<string, Type>> classes = new(static () => new(
        from type in TypeTable.All(typeof(UIPanel))
        from id in type.GetCustomAttribute<ForPanelAttribute>()?.Ids ?? []
        select KeyValuePair.Create(id, type)));

    public string[] Ids => ids;

    internal static Type ClassOf(PanelID id) => classes.Value.GetValueOrDefault($"{id}", typeof(UIPanel));
}
