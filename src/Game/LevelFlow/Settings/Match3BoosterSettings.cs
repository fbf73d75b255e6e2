namespace Lumavale.LevelFlow;

public sealed class Match3BoosterSettings
{
    public string BoosterId { get; set; } = "";

    public Picture? BoosterSprite { get; set; }

    /// <summary>Price of one booster, in coins.</summary>
    public uint Cost { get; set; }

    /// <summary>Number of power-ups that one grant places on the board.</summary>
    public int SpawnCount { get; set; }
}
