namespace Lumavale.Match3;

// Tries whether a level from the server can be played. It is not enough that the level can be read.
public sealed partial class Match3Level
{
    const int TriedMoves = 3, MostTicksToRest = 3_000;

    /// <summary>
    /// Makes the first moves on a board that nobody sees; any thread may call it. Throws when the level fails, never comes to rest or offers no move, because
    /// the player would be stuck in it. Also throws when there is nothing to do, because the level would pay for nothing.
    /// </summary>
    public void TryOut()
    {
        try
        {
            if (TurnCount < 1) throw new InvalidDataException("it gives no move");
            // A target of 0 pieces stands for cells that are laid only during play. Another target must keep the level open until then.
            if (!Goals.Any(goal => goal?.GoalSavedTargets.Any(target => target.RequiredCount > 0) == true))
                throw new InvalidDataException("there is nothing to do");
            var controller = new BoardController(this, new HiddenBoardView(), seed: 1, tickUntilRest: false);
            var board = controller.BoardState;
            var chance = RandomStream.FromSeed(1);
            if (!board.TickUntilRest(runAnimations: false, MostTicksToRest)) throw new InvalidDataException("its board never comes to rest");
            for (int move = 0; move < TriedMoves && controller.GameState == Match3GameState.InProgress; move++)
            {
                var moves = Match3AI.FindAllPossibleMoves(controller);
                if (moves.Count == 0 && board.Moves.ShuffleUntilPossibleMove(recordAnalytics: false)) moves = Match3AI.FindAllPossibleMoves(controller);
                if (moves.Count == 0) throw new InvalidDataException("it offers no move");
                Match3AI.PerformAIMove(controller, moves[chance.NextInt(moves.Count)], MostTicksToRest);
                if (!board.AtRest) throw new InvalidDataException("after a move its board never comes to rest");
            }
        }
        catch (Exception error) { throw new InvalidDataException($"Level {Name} can't be played: {error.Message}", error); }
    }
}
