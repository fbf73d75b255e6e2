namespace Lumavale.Engine;

/// <summary>
/// Authored data: one shared instance for each key, compared by reference. Its public fields and properties are what an author
/// writes under <c>content</c>; those marked <c>required</c> must be filled.
/// </summary>
public abstract class Asset : EngineObject
{
    /// <summary>The path below the content folder ("kinds/rose"); empty for an asset made by code.</summary>
    [NotAuthored]
    public string Key
    {
        get;
        internal set
        {
            field = value;
            if (Name == "") Name = value[(value.LastIndexOf('/') + 1)..];
        }
    } = "";

    /// <summary>
    /// Runs when all fields and references are filled. To refuse the asset, it throws a <see cref="ContentException"/>; see <see cref="Assets.Locate"/>.
    /// </summary>
    protected internal virtual void OnLoaded() { }

    /// <summary>Runs when the asset is released, and when the program ends.</summary>
    protected internal virtual void OnReleased() { }

    /// <summary>Copies the asset with all objects that it holds; other assets that it refers to stay shared.</summary>
    public T Copy<T>() where T : Asset => TreeCopy.Copy((T)this);

    internal void End()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        OnReleased();
    }
}
