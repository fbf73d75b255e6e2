using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>What an event pays for winning at this attempt. It sits at the root of a template, 150 pixels high, in any folder called "attempt-stakes".</summary>
public interface IAttemptStake
{
    /// <summary>Shows the amount, or switches itself off and answers false.</summary>
    /// <param name="attempts">Number of attempts before this one.</param>
    bool TryShow(Match3LevelDifficulty difficulty, int attempts);
}
