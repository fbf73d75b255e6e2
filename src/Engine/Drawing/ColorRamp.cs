namespace Lumavale.Engine;

/// <summary>Colours a grey picture, so that its highlights stay light and its outlines deep: each grey from black (0) to white (1) becomes a colour.</summary>
public sealed class ColorRamp : Asset
{
    public required Gradient Colors { get; set; }
}
