namespace Lumavale.Match3.View;

/// <summary>How the turn bombs of one colour look.</summary>
public sealed class TurnBombColour
{
    public required TileColour Colour { get; set; }

    public required Picture Case { get; set; }

    public required Picture Bells { get; set; }
}
