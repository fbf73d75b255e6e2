using System.Numerics;

namespace Lumavale.Engine;

/// <summary>What a rectangle wants from the layout of its parent.</summary>
public sealed class UILayoutElement : Component
{
    /// <summary>True to have the layout skip this rectangle.</summary>
    public bool Ignored { get; set => Set(ref field, value); }

    /// <summary>The wanted width; below 0 for none in particular.</summary>
    public float Width { get; set => Set(ref field, value); } = -1;

    /// <summary>The wanted height; below 0 for none in particular.</summary>
    public float Height { get; set => Set(ref field, value); } = -1;

    /// <summary>The least size, where none is wanted in particular.</summary>
    public Vector2 Min { get; set => Set(ref field, value); }

    /// <summary>Its share of the room that a row or column has left, compared with the shares of its neighbours.</summary>
    public float Share { get; set => Set(ref field, value); }

    internal float SizeOn(int axis) => axis == 0 ? Width : Height;

    protected internal override void OnEnable() => MarkParent();

    protected internal override void OnDisable() => MarkParent();

    void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        if (IsOn) MarkParent();
    }

    void MarkParent() => Object.Parent?.Rect?.Layout?.Mark();
}
