namespace Lumavale.Screens.Hub;

/// <summary>What the steps of one popup run share.</summary>
/// <param name="Token">Cancelled when the player leaves the main menu.</param>
public sealed record HubPopupRun(CancellationToken Token)
{
    /// <summary>The cascade event wasn't active when the run came to the events.</summary>
    public bool NewCascadeEvent { get; set; }
}
