namespace Lumavale.Events;

/// <summary>The copy of a find that jumps out of its hole.</summary>
public sealed class UI_LotteryEventTileFlyout : Component
{
    public const string JumpsOut = "JumpsOut", Flies = "Flies", Lands = "Lands", Shatters = "Shatters";

    public required UI_LotteryFind content;
    public required Animator animator;

    /// <summary>Scale of a letter when it has reached its flag.</summary>
    public float LetterScale { get; set; } = 1;
    /// <summary>Scale of a picture when it has reached its surfboard.</summary>
    public float PictureScale { get; set; } = 1;

    public async Task Play(string state, CancellationToken token)
    {
        animator.Play(state);
        await animator.WaitAnimationCompleteAsync(cancellationToken: token);
        token.ThrowIfCancellationRequested();
    }
}
