namespace Lumavale.Utilities;

/// <summary>
/// Something that implements an interface: an object that an author names, or one that the code has put in its place. Authored
/// fields can't be of an interface, so each use derives a class of its own from this one.
/// </summary>
public abstract class SerialisableInterface<T> where T : class
{
    T? overrideInterface;

    /// <summary>What the author names; anything that isn't a <typeparamref name="T"/> counts as nothing.</summary>
    public EngineObject? reference { get; set; }

    [NotAuthored]
    public T? Interface
    {
        get => overrideInterface ?? reference as T;
        set => overrideInterface = value;
    }
}
