namespace Lumavale.Engine;

/// <summary>Keeps everything drawn below its object together: to the rest of the scene it is one thing with this layer and order.</summary>
public class SortingGroup : Component
{
    public SortingLayer SortingLayer { get; set => DrawList.Set(ref field, value); }

    public int Order { get; set => DrawList.Set(ref field, value); }

    /// <summary>For a group below another one: it leaves its parents' place in the order and stands in the scene by its own layer and order.</summary>
    public bool SortsApart { get; set => DrawList.Set(ref field, value); }

    protected internal override void OnEnable() => DrawList.MarkUnsorted();

    protected internal override void OnDisable() => DrawList.MarkUnsorted();
}
