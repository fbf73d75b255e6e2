namespace Lumavale.Match3;

/// <summary>The board that the player sees has come to rest and waits for a move.</summary>
public readonly record struct BoardAtRestEvent;
