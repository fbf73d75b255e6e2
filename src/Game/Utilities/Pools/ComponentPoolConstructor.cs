namespace Lumavale.Utilities;

/// <summary>A <see cref="SceneObjectPoolConstructor"/> whose pool hands out a component of each copy.</summary>
public class ComponentPoolConstructor<T> : SceneObjectPoolConstructor where T : Component
{
    public ObjectPool<T> CreatePool(Action<T>? onInstantiated = null) => ComponentPool.CreateComponentPool(
        () =>
        {
            var item = Copy(null).Get<T>() ?? throw new InvalidOperationException($"{template} has no {typeof(T).Name}");
            onInstantiated?.Invoke(item);
            return item;
        },
        poolSizeLimit);
}
