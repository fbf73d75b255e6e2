namespace Lumavale.Match3.View;

/// <summary>The parts of a gemstone: stage 1 is the gem in its shell, stage 0 the bare one.</summary>
public sealed class Gemstone_TemplateReferences : Staged_TemplateReferences
{
    protected override int StageOf(int health) => health - 1;
}
