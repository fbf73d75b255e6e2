using Lumavale.Backend;

namespace Lumavale.LevelFlow;

/// <summary>Power-ups that come with a continue.</summary>
public record struct ContinueBooster([property: Names(typeof(BoosterIds))] string Type, int Amount);
