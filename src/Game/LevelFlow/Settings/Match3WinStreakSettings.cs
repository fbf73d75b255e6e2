using Lumavale.Backend;

namespace Lumavale.LevelFlow;

public sealed class Match3WinStreakSettings
{
    [Names(typeof(BoosterIds))]
    public string[] BoosterIds { get; set; } = [];

    public Picture? StreakSprite { get; set; }

    [AtLeast(0)]
    public int ExtraTurns { get; set; }
}
