namespace Lumavale.Backend;

/// <summary>What a claim asks for, and a reward screen shows.</summary>
public sealed class RewardData
{
    public string RewardSource = "";
    /// <summary>As many as the screens that show them have places for.</summary>
    public List<Reward> Rewards = [];
}
