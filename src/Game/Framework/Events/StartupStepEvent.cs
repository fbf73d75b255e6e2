namespace Lumavale.Framework;

/// <summary>A step of the start has ended, well or not.</summary>
public readonly record struct StartupStepEvent(string sdkMethod, string stepName, string stepState, float timeSeconds);
