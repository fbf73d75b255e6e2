namespace Lumavale.Framework;

/// <summary>The cascade event has passed its end and may be refreshed.</summary>
public readonly record struct CascadeCanRefreshEvent(string FTUESectionId, int FTUESectionIndex);
