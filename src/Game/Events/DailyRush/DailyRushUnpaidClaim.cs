using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>What a reached goal has earned. It is stored until the backend has paid it, and always asked for under its id, so it is paid once.</summary>
public sealed record DailyRushUnpaidClaim(string Id, RewardData? Rewards, int ContestPoints);
