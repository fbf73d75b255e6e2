namespace Lumavale.UI;

/// <summary>A row that has an object of its own.</summary>
public sealed class OverrideItemSlot : GenericMapping<int, SceneObject>
{
    public OverrideItemSlot() { }

    public OverrideItemSlot(int _key, SceneObject _value, bool _spawnImmediately) => (key, value, SpawnImmediately) = (_key, _value, _spawnImmediately);

    /// <summary>The object is there from the start, however far down its row is.</summary>
    public bool SpawnImmediately { get; set; }
}
