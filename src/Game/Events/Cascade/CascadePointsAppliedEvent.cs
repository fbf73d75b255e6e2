namespace Lumavale.Events;

/// <summary>A won level's points are about to be added to the cascade.</summary>
public readonly record struct CascadePointsAppliedEvent(
    int PointsBefore, int PointsGained, int PointsMultiplier, int PointsGainedBeforeMultiplier, int PlayerCoins)
{
    public int PointsAfter => PointsBefore + PointsGained;
}
