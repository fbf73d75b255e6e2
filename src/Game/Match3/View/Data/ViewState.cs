namespace Lumavale.Match3.View;

/// <summary>What a view is busy with, as far as the board must know.</summary>
public enum ViewState
{
    /// <summary>The view of a piece that was taken off the board may go.</summary>
    AtRest = 0,

    /// <summary>Something is shown to its end while the board goes on.</summary>
    AnimatingPassive = 1,

    /// <summary>The board waits for the end.</summary>
    AnimatingActive = 2,
}
