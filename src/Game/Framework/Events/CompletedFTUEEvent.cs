namespace Lumavale.Framework;

/// <summary>A section of the tutorial is complete, after so many seconds.</summary>
public readonly record struct CompletedFTUEEvent(string FTUESectionId, int FTUESectionIndex, float FTUETimeTaken);
