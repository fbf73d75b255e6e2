namespace Lumavale.UI;

/// <summary>Gives its object a name by which code can find it anywhere in the scene.</summary>
public sealed class GUIDTag : Component
{
    static readonly Dictionary<string, List<SceneObject>> guidLookup = [];

    public string guid = "";

    public string GUID => guid;

    /// <summary>The first active object with this name, or else the first inactive one.</summary>
    public static SceneObject? Find(string? guid)
    {
        if (string.IsNullOrEmpty(guid) || !guidLookup.TryGetValue(guid, out var tagged)) return null;
        return tagged.Find(target => target.IsActive) ?? tagged.FirstOrDefault();
    }

    /// <summary>Searches the whole scene: slow, but it misses nothing that is active.</summary>
    public static SceneObject? ForceFind(string? guid) =>
        Scenes.Roots.Where(root => root.ActiveSelf).SelectMany(root => root.GetAllBelow<GUIDTag>()).FirstOrDefault(tag => tag.guid == guid)?.Object;

    protected override void OnCreate()
    {
        if (!guidLookup.TryAdd(guid, [Object])) guidLookup[guid].Add(Object);
    }

    /// <summary>Also forgets all other objects with the same name. <see cref="ForceFind"/> still finds them.</summary>
    protected override void OnDestroy() => guidLookup.Remove(guid);

    [BeforeFirstScene]
    static void Reset() => guidLookup.Clear();
}
