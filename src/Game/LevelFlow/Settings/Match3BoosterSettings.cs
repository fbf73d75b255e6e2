using Lumavale.Backend;

namespace Lumavale.LevelFlow;

public sealed class Match3BoosterSettings
{
    [Names(typeof(BoosterIds))]
    public required string BoosterId { get; set; }

    public Picture? BoosterSprite { get; set; }

    /// <summary>The coins that one costs.</summary>
    [AtLeast(1)]
    public uint Cost { get; set; } = 500;

    /// <summary>How many power-ups one grant places on the board.</summary>
    [AtLeast(1)]
    public int SpawnCount { get; set; } = 1;
}
