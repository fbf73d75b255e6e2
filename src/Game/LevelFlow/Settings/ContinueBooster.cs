namespace Lumavale.LevelFlow;

/// <summary>Power-ups that come with a continue.</summary>
public record struct ContinueBooster(string Type, int Amount);
