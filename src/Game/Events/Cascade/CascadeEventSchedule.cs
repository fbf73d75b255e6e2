namespace Lumavale.Events;

/// <summary>When a cascade runs, and what it counts then.</summary>
public sealed class CascadeEventSchedule : EventSchedule
{
    public CascadeEventTargetType CascadeTarget;
}
