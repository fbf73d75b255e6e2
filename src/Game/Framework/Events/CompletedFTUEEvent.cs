namespace Lumavale.Framework;

/// <summary>A section of the tutorial is complete. The time is in seconds.</summary>
public readonly record struct CompletedFTUEEvent(string FTUESectionId, int FTUESectionIndex, float FTUETimeTaken);
