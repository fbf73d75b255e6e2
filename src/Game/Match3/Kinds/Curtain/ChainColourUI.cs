namespace Lumavale.Match3.View;

/// <summary>How the curtains of one colour look. Cloth, hem and swag are drawn for one column and repeated.</summary>
public sealed class ChainColourUI
{
    public required TileColour Colour { get; set; }

    public required Picture Cloth { get; set; }

    public required Picture Hem { get; set; }

    public required Picture Swag { get; set; }

    public required Picture Drape { get; set; }
}
