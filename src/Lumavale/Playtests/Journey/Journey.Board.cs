using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Playtests;

// How the player plays a level: one of the best few moves, as the game's own search finds them, and a booster when the moves run out.
public sealed partial class Journey
{
    /// <summary>With no more than so many pieces missing, a continue or a booster is worth its price.</summary>
    const int NearlyWon = 12;

    /// <summary>A gesture that the board has not answered by then was no move.</summary>
    const int FramesForAnswer = 60;

    static string? BoosterInHand => Service.Get<Match3BoosterService>().EnabledBooster is { Length: > 0 } id ? id : null;

    bool IsNearlyWon => !IsTired && Sight.Board?.GoalPiecesRemaining <= NearlyWon;

    bool WantsBooster => Sight.TutorialStep == null && Sight.WaitingBoard is { TurnsRemaining: 1 } && IsNearlyWon && BoosterInHand == null;

    static bool IsInReach(BoardController board) => board.BoardState.AllTiles.Any(tile => Sight.PointOf(tile.Position) != null);

    IEnumerable<int> Move(Playtest test, BoardController board)
    {
        int turns = board.TurnsMade;
        if (ChooseMove(board) is not { } move) yield break;
        foreach (int frames in Sight.GestureOf(move) ?? []) yield return frames;
        for (int waited = 0; waited < FramesForAnswer && board.TurnsMade == turns; waited++) yield return 1;
        if (board.TurnsMade == turns) yield break;
        if (turns == 0) presses.Clear();
        lastMove = test.Frame;
    }

    AIMove? ChooseMove(BoardController board)
    {
        if (BoosterInHand is not (null or "Glove")) return new(AIMove.MoveType.TapTile, Any([.. board.BoardState.AllTiles]).Position);
        if (!IsTired && BoosterInHand == null) return new Match3AI(board, humanised: true).GetPossibleMove(AIMoveSearchType.BestForGoal);
        var moves = Match3AI.FindAllPossibleMoves(board);
        return moves is [] ? null : Any(moves);
    }

    T Any<T>(List<T> choices) => choices[chance.Next(choices.Count)];
}
