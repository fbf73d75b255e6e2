namespace Lumavale.Framework;

/// <summary>A function on the server failed.</summary>
public readonly record struct CloudscriptErrorEvent;
