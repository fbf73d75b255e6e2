namespace Lumavale.Match3;

/// <summary>A box of fireworks, two of each of four colours.</summary>
public class FireworkBox_Tile : Tile
{
    public FireworkBox_Tile(BaseTileArchetype kind, BoardPosition position, BoardSize size, LevelTile entry = default)
        : base(kind, position, 1, size, entry) => Health = CollectablesRemaining;

    public Dictionary<TileColour, int> FireworksRemaining { get; private set; } =
        new() { [TileColour.Red] = 2, [TileColour.Green] = 2, [TileColour.Blue] = 2, [TileColour.Yellow] = 2 };

    public int CollectablesRemaining => FireworksRemaining.Values.Sum();

    /// <summary>Takes a firework of the colour, the lower one first; false when there is none.</summary>
    public bool TryDamageFirework(TileColour colour, out FireworkRow row)
    {
        row = FireworkRow.Lower;
        if (FireworksRemaining.GetValueOrDefault(colour) < 1) return false;
        FireworksRemaining[colour]--;
        row = (FireworkRow)FireworksRemaining[colour];
        Health = CollectablesRemaining;
        return true;
    }

    public override Tile Clone(BoardState board)
    {
        var copy = (FireworkBox_Tile)base.Clone(board);
        copy.FireworksRemaining = new(FireworksRemaining);
        return copy;
    }
}
