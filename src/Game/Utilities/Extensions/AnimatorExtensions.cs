namespace Lumavale.Utilities;

/// <summary>
/// The way to wait for an animation. Every wait also ends when it is cancelled, when the animator is switched off or destroyed, and, with
/// an error in the log that tells what was waited for, when there is no such state or it takes unreasonably long: no flow hangs on a name.
/// </summary>
public static class AnimatorExtensions
{
    /// <summary>In seconds of game time.</summary>
    const float LongestWait = 15;

    /// <summary>Waits until a state has come to its end; a trigger that was just set counts, so this is the state it brings.</summary>
    /// <param name="expectedStateHash">Only the end of this state counts.</param>
    /// <param name="invalidStateHashes">These states end the wait as soon as they are there.</param>
    public static ValueTask WaitAnimationCompleteAsync(
        this Animator? animator, int? expectedStateHash = null, CancellationToken cancellationToken = default, params int[] invalidStateHashes) =>
        Until(animator, "to the end of", expectedStateHash, cancellationToken, current =>
            current.StateHash == (expectedStateHash ?? current.NextState?.Hash ?? 0) && current.NormalizedTime >= 1
            || invalidStateHashes.Contains(current.StateHash));

    /// <summary>Waits until the animator is in the state.</summary>
    public static ValueTask WaitForStateAsync(this Animator? animator, int waitStateHash, CancellationToken cancellationToken = default) =>
        Until(animator, "to", waitStateHash, cancellationToken, current => current.StateHash == waitStateHash);

    static async ValueTask Until(Animator? animator, string goal, int? state, CancellationToken token, Func<Animator, bool> isDone)
    {
        bool isUnknown = state is { } named && animator.Exists() && animator.Find(named) == null;
        double end = Time.Now + (isUnknown ? 0 : LongestWait);
        while (!token.IsCancellationRequested && animator.Exists() && animator.IsOn && !isDone(animator))
        {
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
