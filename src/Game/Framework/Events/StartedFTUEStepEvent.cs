namespace Lumavale.Framework;

/// <summary>A step of the tutorial starts.</summary>
public readonly record struct StartedFTUEStepEvent(string FTUESectionId, int FTUESectionIndex, int FTUEStepIndex, string FTUEStepName);
