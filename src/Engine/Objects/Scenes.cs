namespace Lumavale.Engine;

/// <summary>The roots of all live objects. One scene is shown at a time; objects marked with <see cref="Keep"/> outlive it.</summary>
public static class Scenes
{
    static readonly List<SceneObject> roots = [];
    static readonly HashSet<SceneObject> keptRoots = [];
    static bool hasBegun;

    public static IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>Ends the current scene, except for what is kept, and makes the new one from its template.</summary>
    public static SceneObject Load(SceneObject template)
    {
        foreach (var root in roots.ToArray())
            if (!keptRoots.Contains(root)) root.Destroy();
        var scene = template.Instantiate();
        if (hasBegun) return scene;
        hasBegun = true;
        StartHookAttribute.RunAll<AfterFirstSceneAttribute>();
        return scene;
    }

    /// <summary>Keeps an object, and all that has the same root, until the program ends.</summary>
    public static void Keep(SceneObject target) => keptRoots.Add(target.Root);

    /// <summary>The first active component of this type, in the order of the scene; inactive ones only when asked for.</summary>
    public static T? First<T>(bool includeInactive = false) where T : class
    {
        foreach (var root in roots)
            if ((includeInactive || root.ActiveSelf) && root.GetBelow<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>The first active object with this name, in the order of the scene.</summary>
    public static SceneObject? FindActive(string name)
    {
        return roots.Select(Search).FirstOrDefault(found => found != null);

        SceneObject? Search(SceneObject candidate) =>
            !candidate.ActiveSelf ? null
            : candidate.Name == name ? candidate
            : candidate.Children.Select(Search).FirstOrDefault(found => found != null);
    }

    internal static void Add(SceneObject root) => roots.Add(root);

    internal static void Remove(SceneObject root)
    {
        roots.Remove(root);
        keptRoots.Remove(root);
    }

    internal static int IndexOf(SceneObject root) => roots.IndexOf(root);

    internal static void Clear()
    {
        foreach (var root in roots.ToArray()) root.Destroy();
        hasBegun = false;
    }
}
