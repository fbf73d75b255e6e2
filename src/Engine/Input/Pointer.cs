using System.Numerics;

namespace Lumavale.Engine;

/// <summary>The mouse or a finger, as it stands in this frame.</summary>
public sealed class Pointer
{
    bool wasSeen;

    internal Pointer(int id) => Id = id;

    /// <summary>0 for the mouse; a finger keeps its number until it leaves the screen.</summary>
    public int Id { get; }

    /// <summary>In pixels from the lower left of the screen; <see cref="Camera.ToWorld"/> leads from there to the world.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>The way since the last frame.</summary>
    public Vector2 Delta { get; private set; }

    public bool IsDown { get; private set; }

    public bool WentDown { get; private set; }

    public bool WentUp { get; private set; }

    internal void NextFrame()
    {
        WentDown = WentUp = false;
        Delta = Vector2.Zero;
    }

    /// <summary>False when it has to wait for the next frame: where the pointer went down or up, there it stays until everybody has seen it.</summary>
    internal bool Apply(Input.Kind kind, Vector2 position)
    {
        if (WentDown || WentUp) return false;
        if (kind == Input.Kind.Leave && IsDown) return true;
        if (wasSeen) Delta += position - Position;
        (Position, wasSeen) = (position, true);
        if (kind == Input.Kind.Press && !IsDown) IsDown = WentDown = true;
        if (kind == Input.Kind.Release && IsDown) (IsDown, WentUp) = (false, true);
        return true;
    }

    /// <summary>The press has not happened, and its end won't.</summary>
    internal void ForgetPress() => IsDown = WentDown = false;
}
