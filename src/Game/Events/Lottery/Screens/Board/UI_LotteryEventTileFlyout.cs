namespace Lumavale.Events;

/// <summary>The copy of a find that jumps out of its hole.</summary>
public sealed class UI_LotteryEventTileFlyout : Component
{
    public const string JumpsOut = "JumpsOut", Flies = "Flies", Lands = "Lands", Shatters = "Shatters";

    public required UI_LotteryFind content;
    public required Animator animator;

    /// <summary>Its scale when it has reached a flag.</summary>
    public float LetterScale { get; set; } = 1;
    /// <summary>Its scale when it has reached a surfboard.</summary>
    public float PictureScale { get; set; } = 1;

    public async Task Play(string state, CancellationToken token)
    {
        animator.Play(state);
        await animator.WaitAnimationCompleteAsync(cancellationToken: token);
        token.ThrowIfCancellationRequested();
    }
}
