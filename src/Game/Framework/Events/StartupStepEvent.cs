namespace Lumavale.Framework;

/// <summary>A step of the start has ended, well or not.</summary>
/// <param name="sdkMethod">The phase of the start, or the outside service, to which the step belongs.</param>
public readonly record struct StartupStepEvent(string sdkMethod, string stepName, string stepState, float timeSeconds);
