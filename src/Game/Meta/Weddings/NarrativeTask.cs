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

    protected override void OnLoaded()
    {
        // Every venue has a "meeting": analytics must be able to tell them apart.
        if (Key.Split('/') is [_, var venue, _, var name]) Name = $"{venue}_{name}";
        NarrativeSteps.RemoveAll(line => line.Character == null); // whoever says it isn't known
        foreach (var line in NarrativeSteps)
            if (line is { Expression: not "" and var looks, Character: { } who } && !who.Looks.Contains(looks))
                Assets.Report(this, $"Looks: \"{looks}\" is none of {string.Join(", ", who.Looks)}");
    }
}
