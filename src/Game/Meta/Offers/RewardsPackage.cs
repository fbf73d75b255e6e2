namespace Lumavale.Meta;

/// <summary>A gift: the bundle of the catalogue that is granted, and the amounts that are shown for it.</summary>
public sealed class RewardsPackage : Asset
{
    /// <summary>The bundle that is granted; a package without one isn't offered.</summary>
    public string rewardBundleId = "";

    /// <summary>The keys are codes of currencies.</summary>
    public Dictionary<string, CurrencyRewardsInfo> currencyRewardsInfoDict = [];

    /// <summary>The keys are ids of rewards.</summary>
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
