namespace Lumavale.Match3.View;

/// <summary>The parts of a medallion. Stage N is what is seen with N hits left; a whole one is the template as it stands.</summary>
public sealed class Medallion_TemplateReferences : Staged_TemplateReferences
{
    static readonly int impact = Animator.Hash("Impact"), tap = Animator.Hash("Tap");

    [NeedsAnimator(Parameters = ["Impact", "Tap"])]
    public required Animator Animator { get; set; }

    public void OnTap() => Animator.SetTrigger(tap);

    protected override int StageOf(int health) => health;

    protected override void ShowStage(StageData stage)
    {
        Animator.SetTrigger(impact);
        base.ShowStage(stage);
    }
}
