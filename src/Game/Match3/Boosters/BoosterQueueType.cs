namespace Lumavale.Match3;

/// <summary>What has brought the power-ups that wait for a place on the board: a win streak, the choice before the level, or a continue.</summary>
public enum BoosterQueueType { fashionBoost = 0, nonFashionBoost = 1, midLevel = 2 }
