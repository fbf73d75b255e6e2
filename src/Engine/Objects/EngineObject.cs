using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Engine;

/// <summary>
/// Anything that can be destroyed while the game still holds a reference to it: scene objects, components, assets. <c>x.Exists()</c> tells whether it is
/// still there; <c>x == null</c> only tests the reference.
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
