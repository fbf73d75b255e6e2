namespace Lumavale.Match3;

/// <summary>
/// Makes another level out of a level: the same board with other colours, stronger blockers and fewer moves. The same level and random numbers give the same
/// variation. The original level does not change.
/// </summary>
public static class Match3LevelVariationGenerator
{
    /// <param name="randomizeColours">True to play the level with other colours; goals and spawners follow.</param>
    /// <param name="randomizeOnBoardColours">True to give each coloured piece on the board a random one of the level's colours.</param>
    /// <param name="increaseMechanicsStrengthCount">Number of tiers by which a blocker, and the level's difficulty, are raised.</param>
    /// <param name="increaseMechanicsStrengthChance">The share of blockers that are raised, from 0 to 1.</param>
    /// <param name="maxReduceTurnsPercent">The largest share of moves to take away, from 0 to 1.</param>
    public static async Task<Match3Level> GenerateLevelVariation(
        Match3Level level, RandomStream difficultyState, bool randomizeColours, bool randomizeOnBoardColours,
        int increaseMechanicsStrengthCount, float increaseMechanicsStrengthChance, float maxReduceTurnsPercent)
    {
        var random = difficultyState.Clone();
        var variation = level.Copy<Match3Level>();
        variation.Name = level.Name; // a copy is named "...(Clone)"
        // Two numbers are skipped. Without that, a seed would no longer give the variation that it always gave.
        random.NextUInt();
        random.NextUInt();
        if (randomizeColours) await RandomizeAvailableColours(variation, random);
        if (randomizeOnBoardColours) await RandomizeOnBoardColours(variation, random);
        // This step draws from a copy, so that the number for the moves does not depend on it.
        if (increaseMechanicsStrengthCount != 0)
            IncreaseMechanicsStrengths(variation, increaseMechanicsStrengthCount, increaseMechanicsStrengthChance, random.Clone());
        variation.TurnCount -= (int)MathF.Floor(maxReduceTurnsPercent * random.NextFloat() * variation.TurnCount);
        int difficulty = (int)variation.Difficulty + increaseMechanicsStrengthCount;
        variation.Difficulty = (Match3LevelDifficulty)Math.Min(difficulty, (int)Match3LevelDifficulty.superHard);
        return variation;
    }

    static async Task RandomizeAvailableColours(Match3Level level, RandomStream random)
    {
        var before = level.AvailableColourTiles;
        var drawn = Enum.GetValues<TileColour>().Except([TileColour.Wildcard]).Select(colour => (Colour: colour, Number: random.NextUInt())).ToArray();
        level.AvailableColourTiles = [.. drawn.OrderBy(draw => draw.Number).Zip(before, (draw, old) => old with { Colour = draw.Colour })];
        var map = before.Zip(level.AvailableColourTiles).ToDictionary(pair => pair.First.Colour, pair => pair.Second.Colour);

        level.InitialSpawnColourTiles = Array.ConvertAll(level.InitialSpawnColourTiles, colour => colour with { Colour = Mapped(colour.Colour) });
        for (int i = 0; i < level.Goals.Length; i++)
        {
            if (level.Goals[i] is not CollectColourTiles_Goal goal) continue;
            level.Goals[i] = goal.MakeCopy(goal.Targets.Select(target => target with { Colour = Mapped(target.Colour) }));
            foreach (var condition in level.GoalConditions)
                if (condition.Goal == goal) condition.Goal = level.Goals[i];
        }
        foreach (var spawner in level.Spawners.OfType<ColourLimited_Spawner>()) spawner.ConvertColours(map);
        for (int i = 0; i < level.Tiles.Length; i++)
        {
            if (level.Tiles[i].Tile is StandardColour_TileFactory piece && map.TryGetValue(piece.Colour, out var colour)) await SetColour(level, i, colour);
            else if (level.Tiles[i].Tile is MixingPot_TileFactory pot) level.Tiles[i].Tile = FindPot(pot, Mapped(pot.SpawnColour));
        }

        TileColour Mapped(TileColour colour) => map.GetValueOrDefault(colour, colour);
    }

    static async Task RandomizeOnBoardColours(Match3Level level, RandomStream random)
    {
        for (int i = 0; i < level.Tiles.Length; i++)
        {
            if (level.Tiles[i].Tile is StandardColour_TileFactory { Colour: not TileColour.Wildcard })
                await SetColour(level, i, level.AvailableColourTiles[random.NextInt(level.AvailableColourTiles.Length)].Colour);
        }
    }

    // Every entry draws a random number, whether it is raised or not.
    static void IncreaseMechanicsStrengths(Match3Level level, int count, float chance, RandomStream random)
    {
        for (int i = 0; i < level.Tiles.Length; i++) level.Tiles[i].Tile = (TileFactory)Raise(level.Tiles[i]);
        for (int i = 0; i < level.Cells.Length; i++) level.Cells[i].Cell = (CellFactory)Raise(level.Cells[i]);

        BaseFactory Raise(ILevelTileCell entry)
        {
            var factory = entry.Factory!;
            if (random.NextFloat() > chance) return factory;
            for (int tier = 0; tier < count && factory.NextTierFactory is { } next; tier++) factory = next;
            foreach (var goal in level.Goals) goal?.UpgradeGoals(entry, factory, level);
            return factory;
        }
    }

    static async Task SetColour(Match3Level level, int index, TileColour colour)
    {
        var loader = CoreMatch3Settings.Instance.Match3AssetLoader!;
        if (await loader.LoadAsset<StandardColour_TileFactory>(loader.GetTileColourAssetID(colour)) is { } factory) level.Tiles[index].Tile = factory;
    }

    // The pot of the same kind that gives another colour, or the old one if there is none.
    static MixingPot_TileFactory FindPot(MixingPot_TileFactory pot, TileColour colour) =>
        Assets.LoadAll<MixingPot_TileFactory>("kinds").FirstOrDefault(other => other.TileArchetype == pot.TileArchetype && other.SpawnColour == colour) ?? pot;
}
