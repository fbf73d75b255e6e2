namespace Lumavale.Match3;

/// <summary>Follows a pattern once: all its positions together, or each by itself. Steps without a factory are skipped.</summary>
public sealed class Pattern_Spawner : Spawner
{
    /// <summary>One entry for all positions, or one for each.</summary>
    PointInformation[] points = new PointInformation[1];

    /// <summary>True when all tiles that are made in one tick are the same.</summary>
    public bool SpawnMatchingOnSameTick { get; set; }

    /// <summary>
    /// True when each position follows the pattern by itself. On a copy of the board each position starts anew, so hints expect other tiles than will come. To
    /// avoid that, use a spawner for each position.
    /// </summary>
    public bool IndependentSpawnPoints { get; set; }

    public Match3SpawnerPatternPreset? Pattern { get; set; }

    public override int SettingsHash => unchecked(
        ((base.SettingsHash * 31 + LayoutHash.Of(SpawnMatchingOnSameTick)) * 31 + LayoutHash.Of(IndependentSpawnPoints)) * 31
        + (Pattern?.SettingsHash ?? 0));

    /// <summary>How far the spawner has come: one entry for all positions, or one for each.</summary>
    public IReadOnlyList<PointInformation> GetPointInformations() => points;

    /// <summary>Gives the board its own record of the progress. Positions that follow the pattern by themselves start anew.</summary>
    public override void Initialize() =>
        points = IndependentSpawnPoints && EntryRegions.PointCount > 0 ? new PointInformation[EntryRegions.PointCount] : [.. points];

    public bool HasAvailableSpawn(BoardState board, BoardPosition point)
    {
        ref readonly var progress = ref GetPointInfo(point);
        if (RepeatsSpawn(progress, board)) return true;
        for (int i = progress.CurrentPatternIndex; i < Pattern?.PatternItems.Count; i++)
            if (Pattern.PatternItems[i].SpawnFactory != null) return true;
        return false;
    }

    public SpawnerPatternItem? GetNextSpawn(BoardState board, BoardPosition point)
    {
        ref var progress = ref GetPointInfo(point);
        if (RepeatsSpawn(progress, board)) return progress.LastSpawn;
        while (progress.CurrentPatternIndex < Pattern?.PatternItems.Count)
        {
            var item = Pattern.PatternItems[progress.CurrentPatternIndex];
            if (item.SpawnFactory != null) progress.CurrentPatternSubIndex++;
            if (item.SpawnFactory == null || progress.CurrentPatternSubIndex >= item.SpawnCount)
            {
                progress.CurrentPatternIndex++;
                progress.CurrentPatternSubIndex = 0;
            }
            if (item.SpawnFactory == null) continue;
            progress.LastSpawn = item;
            progress.LastSpawnTick = board.TickCount;
            return item;
        }
        return null;
    }

    public override void SerializeBinary(Stream stream, BinarySerializeData data)
    {
        base.SerializeBinary(stream, data);
        MemoryStreamHelper.WriteBool(stream, SpawnMatchingOnSameTick);
        MemoryStreamHelper.WriteBool(stream, IndependentSpawnPoints);
        data.WriteObjectCopy(stream, Pattern ?? new());
    }

    public override void DeserializeBinary(Stream stream, BinarySerializeData data)
    {
        base.DeserializeBinary(stream, data);
        SpawnMatchingOnSameTick = MemoryStreamHelper.ReadBool(stream);
        IndependentSpawnPoints = MemoryStreamHelper.ReadBool(stream);
        Pattern = data.ReadAssetCopy<Match3SpawnerPatternPreset>(stream);
    }

    ref PointInformation GetPointInfo(BoardPosition point) => ref points[points.Length == 1 ? 0 : EntryRegions.GetPointID(point)];

    bool RepeatsSpawn(in PointInformation progress, BoardState board) =>
        SpawnMatchingOnSameTick && progress.LastSpawn != null && progress.LastSpawnTick == board.TickCount;

    public struct PointInformation
    {
        public int CurrentPatternIndex;

        /// <summary>Number of tiles that were already made in this step.</summary>
        public int CurrentPatternSubIndex;

        public uint LastSpawnTick;

        public SpawnerPatternItem? LastSpawn;
    }
}
