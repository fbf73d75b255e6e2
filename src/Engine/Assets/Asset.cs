namespace Lumavale.Engine;

/// <summary>
/// Authored data: one shared instance for each key, compared by reference. Its public fields and properties are what an author
/// writes under <c>content</c>; those marked <c>required</c> must be filled.
/// </summary>
public abstract class Asset : EngineObject
{
    /// <summary>Runs once all fields and references of the asset are in place.</summary>
    protected internal virtual void OnLoaded() { }

    /// <summary>Runs when the asset is released, and when the program ends.</summary>
    protected internal virtual void OnReleased() { }
}
