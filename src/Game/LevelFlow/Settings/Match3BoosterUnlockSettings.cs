namespace Lumavale.LevelFlow;

public sealed class Match3BoosterUnlockSettings
{
    public string BoosterId { get; set; } = "";

    /// <summary>The level with which the player gets the booster.</summary>
    public int UnlockLevel { get; set; } = 1;

    /// <summary>Number of these boosters that the player gets as a gift at this level.</summary>
    public int UnlockQuantity { get; set; } = 3;
}
