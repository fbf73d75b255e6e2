using System.Numerics;

namespace Lumavale.Engine;

/// <summary>The mouse or a finger, as it stands in this frame.</summary>
public sealed class Pointer
{
    bool wasSeen;

    internal Pointer(int id) => Id = id;

    /// <summary>0 for the mouse; a finger keeps its number until it leaves the screen.</summary>
    public int Id { get; }

    /// <summary>Pixels from the lower left of the screen; <see cref="Camera.ToWorld"/> converts it to a place in the world.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>Movement since the last frame, in pixels.</summary>
    public Vector2 Delta { get; private set; }

    public bool IsDown { get; private set; }

    public bool WentDown { get; private set; }

    public bool WentUp { get; private set; }

    internal void NextFrame()
    {
        WentDown = WentUp = false;
        Delta = Vector2.Zero;
    }

    /// <summary>
    /// False when the event has to wait for the next frame. Where a pointer went down or up, it stays for the rest of the frame, so that everybody sees it
    /// there.
    /// </summary>
    internal bool Apply(Input.Kind kind, Vector2 position)
    {
        if (WentDown || WentUp) return false;
        if (kind == Input.Kind.Leave && IsDown) return true;
        if (wasSeen) Delta += position - Position;
        Position = position;
        wasSeen = true;
        if (kind == Input.Kind.Press && !IsDown) IsDown = WentDown = true;
        if (kind == Input.Kind.Release && IsDown)
        {
            IsDown = false;
            WentUp = true;
        }
        return true;
    }

    /// <summary>Undoes a press; no release follows.</summary>
    internal void ForgetPress() => IsDown = WentDown = false;
}
