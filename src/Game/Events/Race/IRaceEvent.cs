namespace Lumavale.Events;

/// <summary>The race, for those who only ask how it stands.</summary>
public interface IRaceEvent
{
    /// <summary><see cref="Claim"/>: the race is decided, for or against the player. <see cref="Finished"/>: it is lost, and no other follows.</summary>
    public enum EventStates { Disabled, CanStart, Claim, Active, Finished, ShouldEnd }

    EventStates EventState { get; }

    bool HasAIWonEvent { get; }

    bool HasWonEvent { get; }
}
