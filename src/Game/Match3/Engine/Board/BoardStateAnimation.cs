namespace Lumavale.Match3;

/// <summary>The board's link to its view, and the waits by which rules pace what the player sees.</summary>
public sealed class BoardStateAnimation(BoardState boardState, IBoardView boardView)
{
    public IBoardView BoardView { get; } = boardView;

    /// <summary>The board does not rest while a wait runs.</summary>
    public bool HasActiveTasks => false;

    /// <summary>Waits on the board that the player sees; over at once on every other.</summary>
    public Task WaitDelay(float seconds)
    {
        if (seconds <= 0 || !boardState.Animates) return Task.CompletedTask;
        throw new NotImplementedException();
    }
}
