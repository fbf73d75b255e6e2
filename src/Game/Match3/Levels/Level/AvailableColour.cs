namespace Lumavale.Match3;

/// <summary>A colour that may come, and its weight among the others.</summary>
public record struct AvailableColour(TileColour Colour, float AmountAvailable);
