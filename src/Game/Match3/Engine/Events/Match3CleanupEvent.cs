namespace Lumavale.Match3;

/// <summary>The game has left the screens of the levels.</summary>
public readonly record struct Match3CleanupEvent;
