namespace Lumavale.Events;

/// <summary>Copies of an object that lies switched off on a screen, made beside it as they are needed. Switching a copy off returns it.</summary>
public sealed class CopyPool<T>(T template) where T : Component
{
    readonly ObjectPool<T> copies = ComponentPool.CreateComponentPool(template, template.Object.Parent);

    public bool AnyInUse => copies.Any(copy => copy.Object.ActiveSelf);

    /// <summary>A free copy, switched on.</summary>
    public T Take()
    {
        copies.ReturnItems(copy => !copy.Object.ActiveSelf);
        copies.GetNextItem(out var free);
        return free!;
    }

    public void HideAll() => copies.ResetPool();
}
