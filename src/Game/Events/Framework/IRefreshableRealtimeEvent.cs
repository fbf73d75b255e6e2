namespace Lumavale.Events;

/// <summary>
/// What the hub asks of an event on each visit to the main menu, in this order. True means that the event has taken the screen, and the visit's
/// other popups must wait.
/// </summary>
public interface IRefreshableRealtimeEvent
{
    /// <summary>Called while the counters still show what the player had before the claims.</summary>
    void BeforeClaims() { }

    Task ClaimRewards() => Task.CompletedTask;

    /// <summary>Shows something while the claims are on their way.</summary>
    Task WhileClaiming() => Task.CompletedTask;

    Task<bool> RefreshEvent();

    /// <summary>Called later in the visit, when points and rewards have been shown.</summary>
    Task<bool> RefreshEventLate() => Task.FromResult(false);
}
