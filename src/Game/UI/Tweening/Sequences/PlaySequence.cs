namespace Lumavale.UI;

/// <summary>Plays a sequence when its object starts.</summary>
public sealed class PlaySequence : Component
{
    public SequenceMono? Sequence { get; set; }

    protected override void OnStart()
    {
        if (Sequence.Exists()) Sequence.PlaySequence();
    }
}
