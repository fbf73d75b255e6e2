namespace Lumavale.LevelFlow;

public sealed class Match3WinStreakSettings
{
    public string[] BoosterIds { get; set; } = [];

    public Picture? StreakSprite { get; set; }

    public int ExtraTurns { get; set; }
}
