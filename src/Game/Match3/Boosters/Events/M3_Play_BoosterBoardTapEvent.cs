namespace Lumavale.Match3;

/// <summary>A booster starts to act on the board.</summary>
public readonly record struct M3_Play_BoosterBoardTapEvent(string BoosterType);
