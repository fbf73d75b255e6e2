namespace Lumavale.Events;

/// <summary>Copies of an object that lies switched off on a screen, made beside it as they are needed. A copy comes back by being switched off.</summary>
public sealed class CopyPool<T>(T template) where T : Component
{
    readonly List<T> copies = [];

    public bool AnyInUse => copies.Exists(copy => copy.Object.ActiveSelf);

    /// <summary>The first free copy, switched on.</summary>
    public T Take()
    {
        if (copies.Find(copy => !copy.Object.ActiveSelf) is not { } free) copies.Add(free = template.Object.Instantiate(template.Object.Parent, active: false).Get<T>()!);
        free.Object.SetActive(true);
        return free;
    }

    public void HideAll()
    {
        foreach (var copy in copies) copy.Object.SetActive(false);
    }
}
