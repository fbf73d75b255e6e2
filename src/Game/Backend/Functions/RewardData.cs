namespace Lumavale.Backend;

/// <summary>What a claim asks for, and a reward screen shows.</summary>
public sealed class RewardData
{
    public string RewardSource = "";
    public List<Reward> Rewards = [];
}
