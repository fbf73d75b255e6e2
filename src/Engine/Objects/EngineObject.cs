using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Engine;

/// <summary>
/// Whatever the engine can take away while the game still holds a reference: scene objects, components, assets.
/// Ask <c>x.Exists()</c> to learn whether it is (still) there; <c>x == null</c> is a plain test of the reference.
/// </summary>
public abstract class EngineObject
{
    /// <summary>For a scene object the name that searches find, for an asset the last part of its key.</summary>
    public virtual string Name { get; set; } = "";

    public bool IsDestroyed { get; private protected set; }

    public override string ToString() => $"{Name} ({GetType().Name})";
}

public static class EngineObjectExtensions
{
    /// <summary>True while the object is referenced and has not been destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? target) => target is { IsDestroyed: false };
}
