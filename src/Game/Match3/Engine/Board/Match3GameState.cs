namespace Lumavale.Match3;

public enum Match3GameState { InProgress = 0, GameLost = 1, GameWon = 2, GameError = 3 }
