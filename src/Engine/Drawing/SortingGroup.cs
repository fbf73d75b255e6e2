namespace Lumavale.Engine;

/// <summary>Keeps everything drawn below its object together: to the rest of the scene it is one thing with this layer and order.</summary>
public class SortingGroup : Component
{
    public SortingLayer SortingLayer { get; set; }

    public int Order { get; set; }
}
