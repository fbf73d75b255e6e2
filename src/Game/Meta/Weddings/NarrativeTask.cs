namespace Lumavale.Meta;

/// <summary>A dialogue: its lines, and the couple that its heading shows, if it has one.</summary>
public sealed class NarrativeTask : Asset
{
    [Authored("Left")]
    public NarrativeCharacter? LeftPortraitCharacter { get; set; }

    [Authored("Right")]
    public NarrativeCharacter? RightPortraitCharacter { get; set; }

    [Items]
    public List<NarrativeDialogue> NarrativeSteps { get; set; } = [];

    /// <summary>Puts the venue into the name: analytics must be able to tell the venues' dialogues apart, and every venue has a "meeting".</summary>
    protected override void OnLoaded()
    {
        if (Key.Split('/') is [_, var venue, _, var name]) Name = $"{venue}_{name}";
    }
}
