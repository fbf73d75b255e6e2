namespace Lumavale.Match3.View;

/// <summary>One firework of a box.</summary>
public sealed class Firework_TemplateReference : Component
{
    const int ANIM_TOTAL_WOBBLES = 3;
    static readonly int wobbleIndex = Animator.Hash("WobbleIndex"), wobble = Animator.Hash("Wobble");
    static readonly int rowIndex = Animator.Hash("RowIndex"), shrink = Animator.Hash("Shrink");
    static readonly int lowerState = Animator.Hash("ANIM_O_Firework_Shrink_Lower"), upperState = Animator.Hash("ANIM_O_Firework_Shrink_Upper");

    [NeedsAnimator(States = ["ANIM_O_Firework_Shrink_Lower", "ANIM_O_Firework_Shrink_Upper"], Parameters = ["WobbleIndex", "Wobble", "RowIndex", "Shrink"])]
    public required Animator Animator { get; set; }

    public TileColour Color { get; set; }

    public FireworkRow Row { get; set; } = FireworkRow.Lower;

    public void Wobble()
    {
        Animator.SetInteger(wobbleIndex, Chance.Range(0, ANIM_TOTAL_WOBBLES));
        Animator.SetTrigger(wobble);
    }

    public ValueTask Shrink(CancellationToken cancellationToken)
    {
        Animator.SetInteger(rowIndex, (int)Row);
        Animator.SetTrigger(shrink);
        return Animator.WaitAnimationCompleteAsync(Row == FireworkRow.Upper ? upperState : lowerState, cancellationToken);
    }
}
