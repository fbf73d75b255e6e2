namespace Lumavale.UI;

/// <summary>A row of a <see cref="PooledScroller"/> that has an object of its own.</summary>
public sealed class OverrideItemSlot : GenericMapping<int, SceneObject>
{
    public OverrideItemSlot() { }

    public OverrideItemSlot(int _key, SceneObject _value, bool _spawnImmediately)
    {
        key = _key;
        value = _value;
        SpawnImmediately = _spawnImmediately;
    }

    /// <summary>True to create the object at once, however far down its row is.</summary>
    public bool SpawnImmediately { get; set; }
}
