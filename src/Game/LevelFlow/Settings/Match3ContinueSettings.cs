/*
 * Holds what one continue costs and what it gives: moves and power-ups.
 */
namespace Lumavale.LevelFlow;

public sealed class Match3ContinueSettings
{
    public int ContinueCost { get; set; }

    public int ExtraMoves { get; set; }

    public ContinueBooster[] ContinueBoosters { get; set; } = [];
}
