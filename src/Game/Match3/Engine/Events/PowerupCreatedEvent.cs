namespace Lumavale.Match3;

/// <summary><see cref="PowerupID"/> is the name of the power-up's factory; <see cref="BoosterID"/> is empty for an unknown one.</summary>
public readonly record struct PowerupCreatedEvent(string PowerupID, string BoosterID);
