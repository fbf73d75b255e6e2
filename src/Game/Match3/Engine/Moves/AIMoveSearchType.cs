namespace Lumavale.Match3;

public enum AIMoveSearchType
{
    Random = 0,
    BestForGoal = 1,
    BestForGoal2SearchDepth = 2,
    MostTilesDestroyedOrMatched = 3,
    HueristicSearch = 4,
    LargestMatch = 5,

    /// <summary>No search is made in this way; asking for it throws.</summary>
    CachedMoveset = 6,

    Heuristic2 = 7,
    LargestMatchOrBomb = 8,
}
