namespace Lumavale.Async;

/// <summary>The popup that tells about an error; the panel <see cref="UIPanelIds.Error"/> is one.</summary>
public interface IErrorRetryPopup : IUIPanel
{
    IErrorRetryPopup ToggleCancelAvailable(bool cancelAvailable);

    IErrorRetryPopup SetButtonText(LocID text);

    IErrorRetryPopup OfferRemedy(Remedy? remedy);

    void SetError(LocSubstring error);
}
