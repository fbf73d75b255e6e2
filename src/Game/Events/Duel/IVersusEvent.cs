using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>The duel, as a level sees it.</summary>
public interface IVersusEvent
{
    public enum EventStates { Disabled, CanStart, Claim, Lost, Active, ShouldEnd, Cooldown }

    EventStates EventState { get; }

    /// <summary>Shows what a won level has brought; false when it has brought nothing.</summary>
    Task<bool> RunEORSequence();

    /// <param name="attempts">Number of attempts before this one.</param>
    int GetDifficultyAttemptPoints(Match3LevelDifficulty difficulty, int attempts);
}
