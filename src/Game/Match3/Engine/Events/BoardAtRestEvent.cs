namespace Lumavale.Match3;

/// <summary>The live board has come to rest and waits for the player.</summary>
public readonly record struct BoardAtRestEvent;
