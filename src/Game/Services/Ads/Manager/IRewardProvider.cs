namespace Lumavale.Services;

/// <summary>The network's reward, for listeners that know its class.</summary>
public interface IRewardProvider;
