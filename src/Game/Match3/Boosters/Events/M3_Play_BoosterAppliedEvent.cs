namespace Lumavale.Match3;

/// <summary>A booster has done its work and must be paid.</summary>
public readonly record struct M3_Play_BoosterAppliedEvent(string BoosterType);
