namespace Lumavale.Match3;

/// <summary>The player sees a lock lose a part.</summary>
public readonly record struct LockDamagedEvent;
