namespace Lumavale.Match3;

/// <summary>A colour that pieces may have, and its weight among the others.</summary>
public record struct AvailableColour(TileColour Colour, float AmountAvailable)
{
    /// <summary>Reads "Red", or "Red 0.5" for half the usual weight.</summary>
    public static AvailableColour Parse(string text) => text.Split(' ') switch
    {
        [var colour] => new(TextValue.ReadName<TileColour>(colour), 1),
        [var colour, var amount] => new(TextValue.ReadName<TileColour>(colour), NumberText.Read(amount)),
        _ => throw new FormatException($"\"{text}\" is no colour with a weight"),
    };
}
