namespace Lumavale.Async;

/// <summary>
/// Names a scene object as seen from another one: <c>@this</c>, <c>@parent</c>, <c>@child[0]</c>, <c>@find[Card/Title]</c>, or
/// <c>@findglobal[Name]</c> in the whole scene. With <c>:Type</c> at its end it is the component of that class on the object.
/// </summary>
static class SceneReference
{
    public static EngineObject Find(object? target, string reference)
    {
        var from = target as SceneObject ?? (target as Component)?.Object
            ?? throw new InvalidOperationException("The \"@\" reference modifier can only be used on a scene object or component reference");
        var found = FindObject(from, reference) ?? throw new InvalidOperationException($"Failed to find object reference {reference}!");
        int colon = reference.IndexOf(':');
        if (colon < 0) return found;
        var type = GameTypes.Find(reference[(colon + 1)..]) ?? throw new TypeLoadException($"Failed to find component type {reference[(colon + 1)..]}");
        return found.Components.FirstOrDefault(type.IsInstanceOfType)
            ?? throw new InvalidOperationException($"Failed to find component {type.Name} on object {found}");
    }

    static SceneObject? FindObject(SceneObject from, string reference)
    {
        if (Is("@findglobal")) return Scenes.FindActive(InBrackets());
        if (Is("@child"))
        {
            int index = int.Parse(InBrackets());
            return index >= 0 && index < from.Children.Count ? from.Child(index) : null;
        }
        if (Is("@find")) return from.Find(InBrackets());
        if (Is("@parent")) return from.Parent;
        if (Is("@this") || Is("@transform")) return from;
        throw new FormatException($"Invalid object reference type {reference}");

        bool Is(string prefix) => reference.StartsWith(prefix, StringComparison.OrdinalIgnoreCase);

        string InBrackets() => reference[(reference.IndexOf('[') + 1)..reference.IndexOf(']')];
    }
}
