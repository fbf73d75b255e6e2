/*
 * Checks the life of a level in the running service: starting, ending, and the time limit for a
 * round whose board never settles. The base class has already started a level, so listeners added
 * here hear only what follows, and the order of the heard entries is the order of the events.
 */
using Lumavale.LevelFlow;

namespace Lumavale.Match3;

/// <summary>How a level begins and ends, in the game as it starts.</summary>
public sealed class Match3ServiceTests : StartedGameTest
{
    readonly List<string> heard = [];

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    [Fact]
    public void A_level_is_played_once_and_cleared_up_once()
    {
        EventManager.Listen<LevelStartedEvent>(() => heard.Add("started"));
        EventManager.Listen<LevelEndedEvent>((_, end) => heard.Add($"ended, active {end.LevelActive}"));
        EventManager.Listen<LevelBoardDestroyedEvent>(() => heard.Add("no board"));
        string session = Match3.SessionID;
        var level = Match3.BoardController!.Level;
        // A level is already running, so this must neither raise LevelStartedEvent nor open a new
        // session.
        Match3.PlayLevel();
        Assert.Equal(session, Match3.SessionID);

        // The first call returns the level that ended and removes its board. The second finds none
        // and returns null, yet still raises LevelEndedEvent, with LevelActive false.
        Assert.Same(level, StepUntil(Match3.EndLevel()));
        Assert.Null(StepUntil(Match3.EndLevel()));
        Assert.Equal(["ended, active True", "no board", "ended, active False"], heard);
        Assert.Equal((null, null, null), (Match3.BoardController, Match3.BoardUI, Match3.BoardContainer));
        Assert.Throws<InvalidOperationException>(() => Match3.CreateLevelBoard());
    }

    [Fact]
    public void A_round_that_looks_finished_ends_after_ten_seconds_even_if_the_board_never_rests()
    {
        EventManager.Listen<Match3GameShouldEndEvent>(() => heard.Add("end"));
        var board = Match3.BoardController!;
        // The raised flux counter keeps the board from coming to rest, so only the time limit can
        // end the round.
        board.BoardState.AddToBoardFluxCounter(true);
        board.SetRemainingTurns(0);
        Step(60 * 9);
        Assert.Empty(heard);
        board.AddTurns(1); // a gift: time begins anew
        Step(60 * 9);
        board.SetRemainingTurns(0);
        Step(60 * 9);
        Assert.Empty(heard);
        // Nine seconds and two more pass the limit of ten, at 60 steps a second. The nine before
        // the added turn no longer count, and the event comes once.
        Step(60 * 2);
        Assert.Equal(["end"], heard);
    }
}
