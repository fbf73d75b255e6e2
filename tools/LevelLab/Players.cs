using Lumavale.Match3;

namespace Lumavale.LevelLab;

public static class Players
{
    /// <summary>Looks at the goals, but finds the best move only half of the time. Otherwise it makes any move of the better half.</summary>
    public static AIMove? Ordinary(Match3AI ai, Random chance)
    {
        var ranked = ai.RankForGoal(ai.BoardController, Match3AI.FindAllPossibleMoves(ai.BoardController).Distinct()).ToArray();
        if (ranked.Length == 0) return null;
        return chance.Next(2) == 0 ? ranked[0] : ranked[chance.Next((ranked.Length + 1) / 2)];
    }

    /// <summary>
    /// A player in the first minutes of the game. Makes the match that helps the goals most, or else one close to the goals' pieces, and uses a power-up only
    /// when no match is possible.
    /// </summary>
    public static AIMove? Newcomer(Match3AI ai, Random chance)
    {
        var controller = ai.BoardController;
        var moves = Match3AI.FindAllPossibleMoves(ai.BoardController).Distinct().ToArray();
        var matches = Array.FindAll(moves, move => !IsPowerUp(move.TileA) && !(move.Type == AIMove.MoveType.SwapTiles && IsPowerUp(move.TileB)));
        var open = matches.Length > 0 ? matches : moves;
        if (open.Length == 0) return null;
        return open.OrderByDescending(move => Match3AI.MoveGoalDesirability(controller, move))
            .ThenBy(move => Match3AI.MoveMinimumGoalDistanceScore(controller, move)).ThenBy(_ => chance.Next()).First();

        bool IsPowerUp(BoardPosition position) =>
            controller.BoardState.Positioning.TryGetTileAtPosition(position, out var tile) && tile.TileArchetype.HasTag(TileTag.Bomb);
    }

    /// <summary>Finds a player by name: one of this class, or one of the searches of the game's own AI.</summary>
    public static Player Find(string name)
    {
        return name switch
        {
            nameof(Ordinary) => Ordinary,
            nameof(Newcomer) => Newcomer,
            _ => Searching(Enum.Parse<AIMoveSearchType>(name)),
        };

        static Player Searching(AIMoveSearchType search) => (ai, _) => ai.GetPossibleMove(search);
    }
}
