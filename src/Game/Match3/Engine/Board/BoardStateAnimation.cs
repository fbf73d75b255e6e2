namespace Lumavale.Match3;

/// <summary>The board's link to its view, and the waits with which rules keep pace with what the player sees.</summary>
public sealed class BoardStateAnimation(BoardState boardState, IBoardView boardView)
{
    /// <summary>Seconds, half a frame. A shorter wait is left out, because it would take a whole frame.</summary>
    const float ShortestWait = 1 / 120f;

    int activeTasks;

    public IBoardView BoardView { get; } = boardView;

    /// <summary>True while a wait runs; the board does not rest then.</summary>
    public bool HasActiveTasks => activeTasks > 0;

    /// <summary>Waits on the board that the player sees. On every other board the wait is over at once.</summary>
    public Task WaitDelay(float seconds)
    {
        if (seconds <= 0 || !boardState.Animates) return Task.CompletedTask;
        // Wait.Seconds runs in game time already. The division lets rules run ahead of the picture when a developer speeds the game up.
        float delay = seconds / Time.Scale;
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
