namespace Lumavale.Framework;

/// <summary>A loading transition has ended; the load time is in seconds of game time.</summary>
public readonly record struct FinishLoadingTransitionEvent(LoadingTransitionId TransitionId, long MemoryUsage, float LoadTime);
