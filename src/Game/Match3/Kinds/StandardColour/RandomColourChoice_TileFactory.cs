namespace Lumavale.Match3;

/// <summary>Makes a piece whose colour is drawn by the weights in the entry's preset: five whole numbers, in the order of <see cref="colours"/>.</summary>
public class RandomColourChoice_TileFactory : TileFactory
{
    static readonly TileColour[] colours = [TileColour.Green, TileColour.Yellow, TileColour.Red, TileColour.Blue, TileColour.Pink];

    public StandardColour_TileFactory[] TileFactories { get; set; } = [];

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default)
    {
        if (TileFactories.Length == 0) throw new InvalidOperationException("Tile factories are null");
        if (entry.Preset == null) throw new InvalidOperationException("Preset is required for random colour choice!");
        entry.Tile = TileFactories[0]; // this factory has no kind that could read the weights
        int[] weights = new int[colours.Length];
        for (int i = 0; i < weights.Length; i++) weights[i] = entry.GetParameter<int>(i);

        var candidates = Array.FindAll(TileFactories, factory => Weight(factory) > 0);
        if (candidates.Length == 0) throw new InvalidOperationException($"The preset {entry.Preset.PresetName} gives no colour a weight");
        candidates.Shuffle(board.Random);
        float sum = candidates.Sum(factory => (float)Weight(factory));
        float threshold = sum * board.Random.NextFloat();
        float sumSoFar = 0;
        foreach (var factory in candidates)
        {
            sumSoFar += Weight(factory);
            if (sumSoFar > threshold) return factory.CreateTile(position, board, entry);
        }
        return candidates[^1].CreateTile(position, board, entry);

        int Weight(StandardColour_TileFactory factory) => Array.IndexOf(colours, factory.Colour) is >= 0 and var index ? weights[index] : 0;
    }
}
