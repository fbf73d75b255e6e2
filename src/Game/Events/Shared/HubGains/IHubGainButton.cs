namespace Lumavale.Events;

/// <summary>A button on the hub that holds back what the last level has brought, until the hub's visit comes to it.</summary>
public interface IHubGainButton
{
    /// <summary>The lowest begins.</summary>
    int GainOrder { get; }

    /// <summary>Completes at once when there is nothing to show.</summary>
    Task PlayGains();
}
