namespace Lumavale.Match3;

public enum EndlessModeLevelChainDifficulties { ignore = 0, easy = 1, medium = 2, hard = 3, superHard = 4 }
