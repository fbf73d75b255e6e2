namespace Lumavale.LevelFlow;

public sealed class Match3BoosterUnlockSettings
{
    public string BoosterId { get; set; } = "";

    /// <summary>The booster comes to the player who has won this level.</summary>
    public int UnlockLevel { get; set; } = 1;
}
