namespace Lumavale.Meta;

/// <summary>A gift: the bundle of the catalogue that is granted, and the amounts that are shown for it.</summary>
public sealed class RewardsPackage : Asset
{
    /// <summary>A package without one isn't offered.</summary>
    public string rewardBundleId = "";

    /// <summary>By the code of the currency.</summary>
    public Dictionary<string, CurrencyRewardsInfo> currencyRewardsInfoDict = [];

    /// <summary>By the id of the reward.</summary>
    public Dictionary<string, TimedRewardsInfo> timedRewardsInfoDict = [];

    public sealed class CurrencyRewardsInfo
    {
        public int amount;
    }

    public sealed class TimedRewardsInfo
    {
        public int mins;
    }
}
