namespace Lumavale.LevelFlow;

/// <summary>The player gives up a level in which a move was made; the board is still there.</summary>
public readonly record struct M3_QuitLevel;
