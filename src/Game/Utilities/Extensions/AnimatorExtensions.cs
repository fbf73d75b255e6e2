namespace Lumavale.Utilities;

/// <summary>
/// Waits for animations. Every wait also ends when it is cancelled, or when the animator is switched off or destroyed. When there is no such state, or
/// when it takes unreasonably long, the wait ends with an error in the log, so that a wrong name never stops the game.
/// </summary>
public static class AnimatorExtensions
{
    /// <summary>In seconds of game time.</summary>
    const float LongestWait = 15;

    /// <summary>Waits until a state has come to its end.</summary>
    /// <param name="expectedStateHash">Null for the current state or, after a trigger was set, the one to which the trigger leads.</param>
    /// <param name="invalidStateHashes">States that end the wait as soon as the animator is in one of them.</param>
    public static ValueTask WaitAnimationCompleteAsync(
        this Animator? animator, int? expectedStateHash = null, CancellationToken cancellationToken = default, params int[] invalidStateHashes) =>
        Until(animator, "to the end of", expectedStateHash, cancellationToken, current =>
            (current.StateHash == (expectedStateHash ?? current.NextState?.Hash ?? 0) && current.NormalizedTime >= 1)
            || invalidStateHashes.Contains(current.StateHash));

    /// <summary>Waits until the animator is in the state.</summary>
    public static ValueTask WaitForStateAsync(this Animator? animator, int waitStateHash, CancellationToken cancellationToken = default) =>
        Until(animator, "to", waitStateHash, cancellationToken, current => current.StateHash == waitStateHash);

    static async ValueTask Until(Animator? animator, string goal, int? state, CancellationToken token, Func<Animator, bool> isDone)
    {
        bool isUnknown = state is { } named && animator.Exists() && animator.Find(named) == null;
        double end = Time.Now + (isUnknown ? 0 : LongestWait);
        while (!token.IsCancellationRequested && animator.Exists() && animator.IsOn)
        {
            if (isDone(animator)) return;
            if (Time.Now > end)
            {
                string wanted = state is { } hash ? Animator.NameOf(hash) : "any state";
                EngineLog.Error($"{animator} was expected to come {goal} {wanted}, but {(isUnknown ? "has no such state" : $"is in {animator.CurrentState}")}");
                return;
            }
            await Wait.NextFrame();
        }
    }
}
