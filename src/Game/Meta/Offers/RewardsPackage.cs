using Lumavale.Backend;

namespace Lumavale.Meta;

/// <summary>A gift: the bundle of the catalogue that is granted, and the amounts that are shown for it.</summary>
public sealed class RewardsPackage : Asset
{
    /// <summary>A package without one isn't offered.</summary>
    [Names(typeof(CatalogueNames))]
    public string rewardBundleId = "";

    /// <summary>By the code of the currency.</summary>
    [Names(typeof(CatalogueNames))]
    public Dictionary<string, CurrencyRewardsInfo> currencyRewardsInfoDict = [];

    /// <summary>By the id of the reward.</summary>
    [Names(typeof(CatalogueNames))]
    public Dictionary<string, TimedRewardsInfo> timedRewardsInfoDict = [];

    public sealed class CurrencyRewardsInfo
    {
        [AtLeast(1)] public int amount;
    }

    public sealed class TimedRewardsInfo
    {
        [AtLeast(1)] public int mins;
    }
}
