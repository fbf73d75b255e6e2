namespace Lumavale.Engine;

/// <summary>Keeps everything drawn below its object together: to the rest of the scene it is one thing with this layer and order.</summary>
public class SortingGroup : Component
{
    public SortingLayer SortingLayer { get; set => DrawList.Set(ref field, value); }

    public int Order { get; set => DrawList.Set(ref field, value); }

    /// <summary>True to sort a group by its own layer and order among everything in the scene, even if it lies in another group.</summary>
    public bool SortsApart { get; set => DrawList.Set(ref field, value); }

    protected internal override void OnEnable() => DrawList.MarkUnsorted();

    protected internal override void OnDisable() => DrawList.MarkUnsorted();
}
