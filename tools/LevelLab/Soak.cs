using System.Collections.Concurrent;
using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>Plays random moves on all levels and on as many random boards, to find faults that no author has thought of.</summary>
public static class Soak
{
    const int MovesInGame = 25;

    /// <summary>
    /// The first error that was logged in the present game of this thread. Sequences of the board log their errors and go on, so nothing is thrown.
    /// </summary>
    [ThreadStatic]
    static string? logged;

    /// <summary>
    /// Returns the failures, each with the number of its game. The same number plays the same game again. Games are played until the number of moves is
    /// reached.
    /// </summary>
    public static IReadOnlyCollection<string> Run(IReadOnlyList<Match3Level> levels, int moves, int seed = 1)
    {
        var failures = new ConcurrentBag<string>();
        var randomLevels = new RandomLevels(levels);
        // When no move is left, the game helps with any power-up but the disco ball.
        var powerUps = Assets.LoadAll<Bomb_Factory>("kinds/power-ups").Where(factory => factory.BombType != BombType.DiscoBall).ToArray();
        int made = 0;
        EngineLog.Written += Note;
        try
        {
            // In rounds, so that the same games are played whatever the order of the threads.
            while (made < moves)
            {
                int games = (moves - made - 1) / MovesInGame + 1;
                Parallel.For(seed, seed + games, PlayGame);
                seed += games;
            }
        }
        finally { EngineLog.Written -= Note; }
        return failures;

        static void Note(LogLine line) => logged ??= line is { Kind: LogKind.Error, Text: not Curtain_CellArchetype.TileIsGone } ? line.Text : null;

        void PlayGame(int number)
        {
            // Without the factor, neighbouring games would begin with similar numbers.
            var chance = RandomStream.FromSeed((uint)number * 2654435761);
            var level = number % 2 == 0 ? levels[number / 2 % levels.Count] : randomLevels.Create(chance);
            try
            {
                logged = null;
                Interlocked.Add(ref made, Play(level, (uint)number, chance, powerUps));
            }
            catch (Exception error)
            {
                failures.Add($"Game {number} ({level.Name}): {error}");
                Interlocked.Add(ref made, MovesInGame); // otherwise a fault in every game would make the loop endless
            }
        }
    }

    /// <summary>Plays one game, and returns the number of its moves.</summary>
    static int Play(Match3Level level, uint seed, RandomStream chance, IReadOnlyList<TileFactory> powerUps)
    {
        var controller = new BoardController(level, new HiddenBoardView(), seed);
        var watch = new BoardWatch(controller);
        watch.Settle();
        for (int move = 0; move < MovesInGame; move++)
        {
            watch.HitByChance(chance);
            var copy = controller.Clone();
            var chanceOfCopy = chance.Clone();
            bool hasMoved = watch.MoveByChance(chance);
            if (logged != null) throw new InvalidOperationException($"{logged} (move {move + 1}): {copy.BoardState.GetLayoutString(false)}");
            if (!hasMoved)
            {
                watch.Recover(powerUps);
                return move;
            }
            new BoardWatch(copy).MoveByChance(chanceOfCopy);
            if (copy.BoardState.LayoutHashCode() != controller.BoardState.LayoutHashCode())
                throw new InvalidOperationException($"Move {move + 1} ends otherwise on a copy: {controller.BoardState.GetLayoutString(false)}");
        }
        watch.ClearManyPieces();
        return MovesInGame;
    }
}
