namespace Lumavale.LevelFlow;

public sealed class Match3BoosterSettings
{
    public string BoosterId { get; set; } = "";

    public Picture? BoosterSprite { get; set; }

    /// <summary>The coins that one costs.</summary>
    public uint Cost { get; set; }

    /// <summary>How many power-ups one grant places on the board.</summary>
    public int SpawnCount { get; set; }
}
