namespace Lumavale.Match3;

public sealed class Pattern_SpawnerArchetype : SpawnerArchetype<Pattern_Spawner>
{
    protected override IReadOnlyList<PossibleFactoryContainer> GetPossibleTileFactories(Match3Level level, Pattern_Spawner spawner)
    {
        if (spawner.Pattern == null) return [];
        int times = spawner.IndependentSpawnPoints ? spawner.EntryRegions.PointCount : 1;
        return [.. spawner.Pattern.PatternItems.Where(item => item.GoalRequired).Select(item => new PossibleFactoryContainer(
            item.SpawnFactory, item.Preset, item.SpawnCount * times, item.AllGoalRequired ? ContributionType.Standard : ContributionType.MoreThanNeeded))];
    }

    protected override bool CanSpawnTile(Pattern_Spawner spawner, BoardPosition position, BoardState board) =>
        spawner.HasAvailableSpawn(board, position);

    protected override Tile SpawnTile(Pattern_Spawner spawner, BoardPosition position, BoardState board)
    {
        var item = spawner.GetNextSpawn(board, position);
        return CreateTile(item?.SpawnFactory, item?.Preset, spawner, position, board); // throws without a factory
    }

    /// <summary>Adds up all tiles that are still to come, each at its worst.</summary>
    protected override int GetTileGoalDistanceGlobal(
        Pattern_Spawner spawner, BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier)
    {
        int total = 0;
        foreach (var progress in spawner.GetPointInformations())
        {
            for (int i = progress.CurrentPatternIndex; i < spawner.Pattern?.PatternItems.Count; i++)
            {
                var item = spawner.Pattern.PatternItems[i];
                // What the current step has made is taken off each later step, too: the distance is only an estimate.
                int remaining = item.SpawnCount - progress.CurrentPatternSubIndex;
                if (remaining < 1 || item.SpawnFactory is not { } factory) continue;
                int distance = remaining * factory.GetGoalDistanceWorstCase(board, item.Preset, includeMultiplier);
                total += distance;
                if (distances != null) distances[factory.Archetype] = distances.GetValueOrDefault(factory.Archetype) + distance;
            }
        }
        return total;
    }
}
