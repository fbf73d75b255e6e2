namespace Lumavale.Match3;

/// <summary>All landings sound alike.</summary>
public readonly record struct TileLandedEvent
{
    public override int GetHashCode() => 1000;
}
