namespace Lumavale.Match3;

/// <summary>The board's link to its view, and the waits by which rules pace what the player sees.</summary>
public sealed class BoardStateAnimation(BoardState boardState, IBoardView boardView)
{
    const float ShortestWait = 1 / 120f;
    int activeTasks;

    public IBoardView BoardView { get; } = boardView;

    /// <summary>The board does not rest while a wait runs.</summary>
    public bool HasActiveTasks => activeTasks > 0;

    /// <summary>Waits on the board that the player sees; over at once on every other.</summary>
    public Task WaitDelay(float seconds)
    {
        if (seconds <= 0 || !boardState.Animates) return Task.CompletedTask;
        // The wait runs in game time besides: where a developer speeds the game up, the rules hurry ahead of what is shown.
        var delay = seconds / Time.Scale;
        return delay < ShortestWait ? Task.CompletedTask : Run();

        async Task Run()
        {
            activeTasks++;
            try
            {
                await Wait.Seconds(delay);
            }
            finally
            {
                activeTasks--;
            }
        }
    }
}
