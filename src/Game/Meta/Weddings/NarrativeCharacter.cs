namespace Lumavale.Meta;

/// <summary>Somebody who speaks in dialogues, drawn in layers: FIGURE-body, -head, -eyes-*, -mouth-* and -arm-*.</summary>
public sealed class NarrativeCharacter : Asset
{
    /// <summary>Expressions that every character has.</summary>
    static readonly CharacterExpression[] common =
    [
        new() { ExpressionName = "happy", Eyes = "happy" },
        new() { ExpressionName = "surprised", Eyes = "surprised", Mouth = "oh" },
        new() { ExpressionName = "calm", Mouth = "calm" },
        new() { ExpressionName = "dreamy", Eyes = "closed" },
    ];

    public required LocID CharacterName { get; set; }

    /// <summary>The beginning of the keys of the character's pictures. The pictures are loaded only when the character is shown.</summary>
    public required string Figure { get; set; }

    /// <summary>True for the character who speaks from the left; all others speak from the right.</summary>
    public bool IsMainCharacter { get; set; }

    [Items]
    public List<CharacterExpression> Expressions { get; set; } = [];

    public CharacterExpression CharacterIcon { get; } = new();

    /// <summary>The expression of that name, or the plain face if the character doesn't have it.</summary>
    public CharacterExpression GetCharacterIcon(string? expression = null) =>
        Expressions.Concat(common).FirstOrDefault(known => known.ExpressionName == expression) ?? CharacterIcon;

    public sealed class CharacterExpression
    {
        [Authored("Name")]
        public string ExpressionName { get; set; } = "";
        public string Eyes { get; set; } = "open";
        public string Mouth { get; set; } = "smile";
        public string Arm { get; set; } = "rest";
    }
}
