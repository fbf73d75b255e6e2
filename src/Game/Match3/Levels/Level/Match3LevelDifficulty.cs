/*
 * Ranks difficulty by number, so level variations can add tiers, capped at superHard.
 */
namespace Lumavale.Match3;

public enum Match3LevelDifficulty { unset = 0, normal = 1, hard = 2, superHard = 3 }
