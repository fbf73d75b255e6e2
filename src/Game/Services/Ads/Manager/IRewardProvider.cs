namespace Lumavale.Services;

/// <summary>Marks what a network tells of a reward: its report of the advert, <see cref="AdInfoProvider"/>.</summary>
public interface IRewardProvider;
