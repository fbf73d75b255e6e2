namespace Lumavale.Utilities;

/// <summary>Hands out copies of a template and takes them back, so that short-lived objects are made once and used again.</summary>
public sealed class SceneObjectRecycler(SceneObject template, SceneObject parent)
{
    readonly Stack<SceneObject> storedSceneObjects = new();
    readonly List<SceneObject> liveSceneObjects = [];

    public bool IsValid => template.Exists() && parent.Exists();

    public bool AnyActive => liveSceneObjects.Count > 0;

    /// <summary>An active copy: the one that was released last, or a new one.</summary>
    public SceneObject GetNew()
    {
        SceneObject? taken;
        do
        {
            if (!storedSceneObjects.TryPop(out taken)) taken = template.Instantiate(parent);
        }
        while (taken.IsDestroyed);
        taken.SetActive(true);
        liveSceneObjects.Add(taken);
        return taken;
    }

    /// <summary>Switches the object off and keeps it for a later <see cref="GetNew"/>, also when it was made elsewhere.</summary>
    public void Release(SceneObject? sceneObject)
    {
        if (!sceneObject.Exists()) return;
        sceneObject.SetActive(false);
        liveSceneObjects.Remove(sceneObject);
        if (!storedSceneObjects.Contains(sceneObject)) storedSceneObjects.Push(sceneObject);
    }

    /// <summary>Makes copies ahead of time, until this many are stored.</summary>
    public void Fill(int count)
    {
        var taken = Enumerable.Range(0, Math.Max(count, 0)).Select(_ => GetNew()).ToArray();
        foreach (var sceneObject in taken) Release(sceneObject);
    }

    public void ReleaseAll()
    {
        foreach (var sceneObject in liveSceneObjects.ToArray()) Release(sceneObject);
        liveSceneObjects.Clear(); // those that were destroyed are still in it
    }

    public void DestroyAll()
    {
        foreach (var sceneObject in liveSceneObjects.Concat(storedSceneObjects).ToArray()) sceneObject.Destroy();
        liveSceneObjects.Clear();
        storedSceneObjects.Clear();
    }

    public bool Owns(SceneObject? sceneObject) =>
        sceneObject.Exists() && (liveSceneObjects.Contains(sceneObject) || storedSceneObjects.Contains(sceneObject));
}
