namespace Lumavale.Framework;

/// <summary>A loading transition starts; memory is the managed memory in use, in bytes.</summary>
public readonly record struct StartLoadingTransitionEvent(LoadingTransitionId TransitionId, long MemoryUsage);
