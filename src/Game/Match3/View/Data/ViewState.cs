namespace Lumavale.Match3.View;

/// <summary>Tells the board whether a view is showing something, and whether to wait for it.</summary>
public enum ViewState
{
    /// <summary>Nothing is being shown. If the piece was taken off the board, the view may end.</summary>
    AtRest = 0,

    /// <summary>Something is being shown. The board goes on, but the view stays until it is over.</summary>
    AnimatingPassive = 1,

    /// <summary>Something is being shown, and the board waits for its end.</summary>
    AnimatingActive = 2,
}
