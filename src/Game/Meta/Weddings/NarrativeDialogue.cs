namespace Lumavale.Meta;

/// <summary>One line of a dialogue.</summary>
public sealed class NarrativeDialogue
{
    [Authored("Who")]
    public required NarrativeCharacter Character { get; set; }

    [Authored("Looks")]
    public string Expression { get; set; } = "";

    [Authored("Says")]
    public required LocID Dialogue { get; set; }
}
