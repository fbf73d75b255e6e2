namespace Lumavale.LevelFlow;

public sealed class Match3BoosterUnlockSettings
{
    public string BoosterId { get; set; } = "";

    /// <summary>The booster comes to the player who has reached this level.</summary>
    public int UnlockLevel { get; set; } = 1;

    /// <summary>So many come with it as a gift.</summary>
    public int UnlockQuantity { get; set; } = 3;
}
