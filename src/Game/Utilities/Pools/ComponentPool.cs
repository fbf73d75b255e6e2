namespace Lumavale.Utilities;

/// <summary>Pools of components. An item's object is switched on when it is handed out, and off when it comes back.</summary>
public static class ComponentPool
{
    public static ObjectPool<T> CreateComponentPool<T>(T template, SceneObject? parent = null, int poolLimit = -1) where T : Component =>
        CreateComponentPool(() => template.Object.Instantiate(parent).Get<T>()!, poolLimit);

    public static ObjectPool<T> CreateComponentPool<T>(Func<T> onCreate, int poolLimit = -1) where T : Component =>
        new(onCreate, item => item.Object.SetActive(true), item => item.Object.SetActive(false), item => item.Object.Destroy(), poolLimit);
}
