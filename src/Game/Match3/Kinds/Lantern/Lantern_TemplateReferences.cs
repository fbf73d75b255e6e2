namespace Lumavale.Match3.View;

/// <summary>The parts of a lantern: its lit picture lies over the dark one.</summary>
public sealed class Lantern_TemplateReferences : Component
{
    static readonly int lit = Animator.Hash("Lit"), destroyed = Animator.Hash("Destroyed");
    static readonly int shinesState = Animator.Hash("Shines"), leavesState = Animator.Hash("Leaves");

    [NeedsAnimator(States = ["Shines", "Leaves"], Parameters = ["Lit", "Destroyed"])]
    public required Animator Animator { get; set; }

    public required Sprite Paper { get; set; }

    public required Sprite Light { get; set; }

    /// <param name="atOnce">True when the lantern was lit before its view was made, so that it does not light up now.</param>
    public void SetLit(bool isLit, bool atOnce = false)
    {
        Animator.SetBool(lit, isLit);
        if (isLit && atOnce) Animator.Play(shinesState);
    }

    public void Leave(TweenTransform_TileViewData tileView, CancellationToken cancellationToken)
    {
        Animator.SetBool(destroyed, true);
        tileView.ShowExit(Animator, leavesState, cancellationToken);
    }

    public Task WaitUntilItLeaves(CancellationToken cancellationToken) => Animator.WaitForStateAsync(leavesState, cancellationToken).AsTask();
}
