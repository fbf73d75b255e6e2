namespace Lumavale.Services;

/// <summary>A network's report of a reward; always an <see cref="AdInfoProvider"/>.</summary>
public interface IRewardProvider;
