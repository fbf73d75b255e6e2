namespace Lumavale.UI;

/// <summary>Plays a sequence as soon as its object is there.</summary>
public sealed class PlaySequence : Component
{
    public SequenceMono? Sequence { get; set; }

    protected override void OnStart()
    {
        if (Sequence.Exists()) Sequence.PlaySequence();
    }
}
