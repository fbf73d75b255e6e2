namespace Lumavale.Utilities;

public static class SceneObjectExtensions
{
    public static void SetActiveAll(this IReadOnlyList<SceneObject> objects, bool active)
    {
        foreach (var sceneObject in objects) sceneObject.SetActive(active);
    }

    /// <summary>The object, or null when it was destroyed: for <c>?.</c> and <c>??</c>.</summary>
    public static T? SafeRef<T>(this T? target) where T : EngineObject => target.Exists() ? target : null;
}
