namespace Lumavale.Match3.View;

/// <summary>A kind of tile or cell, and how it looks.</summary>
public sealed class ArchetypePair
{
    public BaseArchetype? GameplayArchetype { get; set; }

    public BaseViewArchetype? ViewArchetype { get; set; }
}

/// <summary>The picture of a coloured piece and of its shadow. While an event shows the colour in another way, the override counts.</summary>
public sealed class TileColourIcon
{
    public required TileColour Colour { get; set; }

    public Picture? Icon { get; set; }

    public Picture? ShadowIcon { get; set; }

    [NotAuthored]
    public bool HasOverride { get; set; }

    [NotAuthored]
    public Picture? OverrideIcon { get; set; }

    [NotAuthored]
    public Picture? OverrideShadowIcon { get; set; }
}

/// <summary>The icon that stands for a kind in goals.</summary>
public sealed class ArchetypeIcon
{
    public required BaseArchetype Archetype { get; set; }

    public required Picture Icon { get; set; }
}
