/*
 * Drives a butterfly's animator: triggers for touch, climb and fall, and a bool for the take-off,
 * whose flying state the caller can await.
 */
namespace Lumavale.Match3.View;

/// <summary>The animator of a butterfly.</summary>
public sealed class Butterfly_TemplateReferences : Component
{
    static readonly int onPress = Animator.Hash("OnPress"), moveUp = Animator.Hash("MoveUp"), moveDown = Animator.Hash("MoveDown");
    static readonly int destroyed = Animator.Hash("Destroyed");

    internal static readonly int FlyingState = Animator.Hash("ANM_O_Butterfly_Flying");

    /// <summary>
    /// These names repeat the hashed ones above, so a renamed state or parameter has to change in
    /// both places.
    /// </summary>
    [NeedsAnimator(States = ["ANM_O_Butterfly_Flying"], Parameters = ["OnPress", "MoveUp", "MoveDown", "Destroyed"])]
    public required Animator Animator { get; set; }

    public void OnTap() => Animator.SetTrigger(onPress);

    public void MoveUp() => Animator.SetTrigger(moveUp);

    public void MoveDown() => Animator.SetTrigger(moveDown);

    /// <summary>Ends when the butterfly is in the air.</summary>
    public ValueTask TakeOff(CancellationToken cancellationToken)
    {
        // Set before the wait, because this is what asks the animator to leave for the flying
        // state.
        Animator.SetBool(destroyed, true);
        return Animator.WaitForStateAsync(FlyingState, cancellationToken);
    }
}
