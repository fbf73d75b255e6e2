namespace Lumavale.Framework;

/// <summary>A section of the tutorial starts.</summary>
public readonly record struct StartedFTUEEvent(string FTUESectionId, int FTUESectionIndex);
