using Lumavale.Match3;

namespace Lumavale.LevelFlow;

/// <summary>The report of a won level. SC stands for coins, the meta currency for stars.</summary>
public record struct Match3CompleteLevelData
{
    public uint NewSCAmount;
    public uint AddedSCAmount;
    public uint LevelID;
    public Match3LevelDifficulty Difficulty;
    public uint NewMetaCurrencyAmount;
    public int Attempts;
    public uint AddedMetaCurrencyAmount;
    public uint RemainingMoves;
    public uint ContinuesUsed;
}
