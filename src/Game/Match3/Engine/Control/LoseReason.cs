namespace Lumavale.Match3;

public enum LoseReason { None = 0, NoMovesOnBoardAfterShuffle = 1, UnableFindMove = 2, SurpassedMaxAllowedMoves = 3, Error = 4 }
