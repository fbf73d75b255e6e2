namespace Lumavale.Framework;

/// <summary>The events may be refreshed: the cascade has passed its end, or an order has come late.</summary>
public readonly record struct CascadeCanRefreshEvent(string FTUESectionId, int FTUESectionIndex);
