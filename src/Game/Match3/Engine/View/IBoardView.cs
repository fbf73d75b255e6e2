namespace Lumavale.Match3;

/// <summary>
/// The only way in which the board speaks to its picture. With animations off every task is complete at once. A task also completes normally when its animation
/// was cancelled or failed, because the board stays busy until then.
/// </summary>
public interface IBoardView
{
    bool AnimationsEnabled { get; set; }

    /// <summary>True when the board has left the screen for good. Rules that wait for something to happen on it give up then.</summary>
    bool HasEnded => false;

    IAnimationSettings AnimationSettings { get; }

    /// <summary>Runs an animation of a tile. The task waits for its end only when <paramref name="returnTask"/> is true.</summary>
    Task RunAnimation(TileAnimationEvent request, bool returnTask);

    Task RunAnimation(CellAnimationEvent request);

    /// <summary>Makes sure that the tile has a picture; a new one starts at the given position.</summary>
    void SetupTileView(Tile tile, BoardPosition position);
}
