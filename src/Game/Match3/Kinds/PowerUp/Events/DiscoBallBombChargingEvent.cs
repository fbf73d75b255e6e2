namespace Lumavale.Match3;

/// <summary>A disco ball begins to look for its colour.</summary>
public readonly record struct DiscoBallBombChargingEvent;
