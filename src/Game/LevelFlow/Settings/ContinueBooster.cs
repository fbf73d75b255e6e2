using Lumavale.Backend;

namespace Lumavale.LevelFlow;

/// <summary>Power-ups that come with a continue.</summary>
public sealed record ContinueBooster
{
    [Names(typeof(BoosterIds))]
    public required string Type { get; set; }

    [AtLeast(1)]
    public int Amount { get; set; }
}
