namespace Lumavale.Match3.View;

/// <summary>How the pots of one colour look.</summary>
public sealed class MixingPotColour
{
    public required TileColour Colour { get; set; }

    public required Picture Back { get; set; }

    public required Picture Liquid { get; set; }

    public required Picture Front { get; set; }

    /// <summary>The colours of the drops.</summary>
    public required ColorRamp Ramp { get; set; }
}
