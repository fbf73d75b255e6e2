namespace Lumavale.Events;

/// <summary>A button on the hub that holds back what the last level has brought, until its turn in the visit to the hub.</summary>
public interface IHubGainButton
{
    /// <summary>The buttons take their turns from the lowest number up.</summary>
    int GainOrder { get; }

    /// <summary>Completes at once when there is nothing to show.</summary>
    Task PlayGains();
}
