namespace Lumavale.LevelFlow;

public sealed class Match3ContinueSettings
{
    [AtLeast(1)]
    public int ContinueCost { get; set; }

    [AtLeast(1)]
    public int ExtraMoves { get; set; }

    public ContinueBooster[] ContinueBoosters { get; set; } = [];
}
