namespace Lumavale.Match3;

// Chooses the colours of new pieces on the board that the player sees.
public sealed partial class DynamicDifficultyService
{
    const TileColour NoColour = (TileColour)(-1);

    readonly Dictionary<BoardPosition, SpawnerInfo> spawners = [];
    LevelProfileChance? currentChanceConfiguration;

    /// <summary>The chance that the last new piece had to block its colour for the next ones, from 0 to 1.</summary>
    public float LastDifficultyChance { get; private set; }

    /// <summary>
    /// Changes the weights of the colours for a piece that comes in at the position. The most common colour on the board must come first. False when the
    /// weights stay.
    /// </summary>
    public bool OnHardDifficultyGetColours(BoardPosition position, AvailableColour[] colours)
    {
        if (!globalSettings.DLDSystemEnabled) return false;
        if (FinalModifier < 0) return Ease(colours);
        if (!spawners.TryGetValue(position, out var spawner)) return false;
        LeaveOutBlocked(spawner, colours);
        return true;
    }

    /// <summary>Called for each new piece. By chance, blocks its colour for the next piece there and, for a moment, for new pieces beside it.</summary>
    public void OnSpawned(BoardPosition position, TileColour colour)
    {
        if (match3Service.BoardController is not { } controller || currentChanceConfiguration == null) return;
        LastDifficultyChance = GetChance(currentChanceConfiguration);
        if (LastDifficultyChance == 0 || controller.BoardState.SpawnerRandom.NextFloat() > LastDifficultyChance) return;
        if (!spawners.TryGetValue(position, out var spawner)) return;
        spawner.BlockedSelfTileColour = colour;
        foreach (int side in new[] { -1, 1 })
        {
            if (!spawners.TryGetValue(position + (side, 0), out var neighbour) || (neighbour.BlockedAdjacentTime != 0 && IsRecent(neighbour))) continue;
            neighbour.BlockedAdjacentTileColour = colour;
            neighbour.BlockedAdjacentTime = Time.Now;
        }
    }

    void FindSpawnPoints(BoardState board)
    {
        spawners.Clear();
        foreach (var spawner in board.Spawners)
            foreach (var point in spawner.EntryRegions.Points) spawners[point + spawner.EntryRegions.Offset] = new();
    }

    float GetChance(LevelProfileChance profile)
    {
        if (!globalSettings.DLDSystemEnabled) return 0;
        var steps = globalSettings.DifficultyIncreaseSteps;
        return FinalModifier > 0 && steps.Length > 0 && DifficultyIncreaseEnabled
            ? steps[Math.Min(FinalModifier, steps.Length) - 1].DifficultyIncreaseSpawnerChance
            : profile.SpawnChance;
    }

    // Moves weight from the rarer colours to the commoner ones.
    bool Ease(AvailableColour[] colours)
    {
        int count = globalSettings.EasyReductionColourCount;
        float change = globalSettings.EasySpawnRateIncrease;
        if (!DifficultyDecreaseEnabled || count >= colours.Length) return false;
        int split = globalSettings.UseV2Decrease ? colours.Length - count : count;
        float common = colours.Take(split).Sum(colour => colour.AmountAvailable);
        float rare = colours.Skip(split).Sum(colour => colour.AmountAvailable);
        if (common <= 0 || rare <= 0) return false;
        float moved = change * (globalSettings.UseV2Decrease ? rare : common);
        for (int i = 0; i < colours.Length; i++)
            colours[i].AmountAvailable *= i < split ? 1 + moved / common : Math.Max(0, 1 - moved / rare);
        return true;
    }

    // Leaves out the colours that the spawn point's next piece must avoid. One colour is always left.
    void LeaveOutBlocked(SpawnerInfo spawner, AvailableColour[] colours)
    {
        int live = colours.Count(colour => colour.AmountAvailable > 0);
        if (LeaveOut(spawner.BlockedSelfTileColour)) spawner.BlockedSelfTileColour = NoColour;
        if (IsRecent(spawner) && LeaveOut(spawner.BlockedAdjacentTileColour)) spawner.BlockedAdjacentTileColour = NoColour;

        bool LeaveOut(TileColour blocked)
        {
            int index = Array.FindIndex(colours, colour => colour.Colour == blocked && colour.AmountAvailable > 0);
            if (live < 2 || index < 0) return false;
            colours[index].AmountAvailable = 0;
            live--;
            return true;
        }
    }

    bool IsRecent(SpawnerInfo spawner) => Time.Now - spawner.BlockedAdjacentTime <= globalSettings.DifficultyIncreaseSpawnerTime;

    /// <summary>The colours that the next piece of one spawn point avoids.</summary>
    sealed class SpawnerInfo
    {
        public TileColour BlockedSelfTileColour = NoColour;
        public TileColour BlockedAdjacentTileColour = NoColour;

        /// <summary>The time at which <see cref="BlockedAdjacentTileColour"/> was set, in seconds; 0 for never.</summary>
        public double BlockedAdjacentTime;
    }
}
