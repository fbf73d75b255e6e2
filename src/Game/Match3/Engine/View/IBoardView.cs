namespace Lumavale.Match3;

/// <summary>
/// The only way in which the board speaks to its picture. With animations off every task is complete at once. A task also ends normally
/// when its animation was cancelled or failed: the board stays busy until it does.
/// </summary>
public interface IBoardView
{
    bool AnimationsEnabled { get; set; }

    /// <summary>The board has left the screen for good; rules that wait for something to happen on it give up.</summary>
    bool HasEnded => false;

    IAnimationSettings AnimationSettings { get; }

    /// <summary>Shows a request of a tile; the task waits for its end when <paramref name="returnTask"/> is set.</summary>
    Task RunAnimation(TileAnimationEvent request, bool returnTask);

    Task RunAnimation(CellAnimationEvent request);

    /// <summary>Makes sure that the tile has a picture; a new one starts at the given position.</summary>
    void SetupTileView(Tile tile, BoardPosition position);
}
