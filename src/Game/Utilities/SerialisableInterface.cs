namespace Lumavale.Utilities;

/// <summary>
/// Holds an object that implements an interface: one that an author names, or one that code has set instead. An authored field can't have an interface as
/// its type, so each use derives its own class from this one.
/// </summary>
public abstract class SerialisableInterface<T> where T : class
{
    T? overrideInterface;

    /// <summary>The object that the author names. An object that isn't a <typeparamref name="T"/> counts as null.</summary>
    public EngineObject? reference { get; set; }

    [NotAuthored]
    public T? Interface
    {
        get => overrideInterface ?? reference as T;
        set => overrideInterface = value;
    }
}
