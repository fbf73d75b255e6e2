namespace Lumavale.Match3;

/// <summary>A tile has landed. The hash code is always the same: tiles that land in the same frame are heard as one.</summary>
public readonly record struct TileLandedEvent
{
    public override int GetHashCode() => 1000;
}
