namespace Lumavale.UI;

/// <summary>A screen or popup, as the rest of the game sees it.</summary>
public interface IUIPanel
{
    /// <summary>Shows the panel when its turn among the popups comes, and returns how it was closed: "Confirm", "Cancel" or a word of its own.</summary>
    /// <param name="clearQueue">True to cancel all popups that still wait for their turn.</param>
    Task<string> ShowPopupAsync(bool clearQueue = false, CancellationToken cancellationToken = default);
}
