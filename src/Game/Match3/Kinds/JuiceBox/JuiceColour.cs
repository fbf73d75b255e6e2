namespace Lumavale.Match3.View;

/// <summary>How a juice of one colour looks, and how it splashes.</summary>
public sealed class JuiceColour
{
    public required TileColour Colour { get; set; }

    public required Picture Glass { get; set; }

    public required Match3PFXType Splash { get; set; }
}
