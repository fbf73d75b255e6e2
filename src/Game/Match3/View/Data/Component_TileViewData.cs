namespace Lumavale.Match3.View;

/// <summary>Finds the component of the tile's object that a kind's view works with: mostly its references to the object's parts.</summary>
public class Component_TileViewData<T> : SceneObject_TileViewData where T : class
{
    public T Component { get; set; } = null!;

    public override void Setup()
    {
        if (SceneObject == null) return;
        Component = SceneObject.Get<T>() ?? throw new InvalidOperationException($"Failed for find component of type {typeof(T).Name}!");
    }
}
