namespace Lumavale.Utilities;

/// <summary>How an author describes a pool of copies of a template.</summary>
public class SceneObjectPoolConstructor
{
    public SceneObject? template { get; set; }

    public SceneObject? parent { get; set; }

    /// <summary>Below 0 there is no limit.</summary>
    public int poolSizeLimit { get; set; } = -1;

    /// <summary>Objects that stay the last children of their parent, after all copies.</summary>
    public List<SceneObject> persistentLastSiblings { get; set; } = [];

    public bool IsValid => template.Exists();

    /// <summary>A copy is switched on when it is handed out, and off when it comes back.</summary>
    public ObjectPool<SceneObject> CreatePool(Action<SceneObject>? onInstantiated = null) => new(
        () => Copy(onInstantiated), item => item.SetActive(true), item => item.SetActive(false), item => item.Destroy(), poolSizeLimit);

    private protected SceneObject Copy(Action<SceneObject>? onInstantiated)
    {
        var copy = template!.Instantiate(parent);
        foreach (var sibling in persistentLastSiblings)
            if (sibling.Exists()) sibling.SiblingIndex = int.MaxValue;
        onInstantiated?.Invoke(copy);
        return copy;
    }
}
