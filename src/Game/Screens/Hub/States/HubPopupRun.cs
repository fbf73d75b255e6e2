namespace Lumavale.Screens.Hub;

/// <summary>Data that the steps of one popup run share.</summary>
/// <param name="Token">Cancelled when the player leaves the main menu.</param>
public sealed record HubPopupRun(CancellationToken Token)
{
    /// <summary>True when the cascade event was not active before this run refreshed the events. If it is active afterwards, it has just begun.</summary>
    public bool NewCascadeEvent { get; set; }
}
