namespace Lumavale.LevelFlow;

/// <summary>What one won level adds to the gifts of a streak. <see cref="BaseMatch3Settings.WinStreakRewards"/> has one for each level in a row.</summary>
public sealed class Match3WinStreakSettings
{
    public string[] BoosterIds { get; set; } = [];

    public Picture? StreakSprite { get; set; }

    public int ExtraTurns { get; set; }
}
