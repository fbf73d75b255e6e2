using Lumavale.Outside.AppStore;

namespace Lumavale.Services;

/// <summary>Something that is sold for real money: its ids in the app stores, how it is shown, and the rewards that the game gives for it.</summary>
public class IAPProduct : Asset
{
    ProductMetaData? overrideMetaData;

    public event Action<IAPProduct>? OnProductApplied, OnProductRescinded;

    public bool Enabled { get; set; } = true;
    public PlatformFlags SupportedPlatforms { get; set; } = PlatformFlags.Everything;
    public string GeneralProductId { get; set => field = value ?? ""; } = "";

    /// <summary>Ids for the stores that don't use the general one.</summary>
    public List<PlatformProductID> PlatformProductId { get; set; } = [];

    public ProductType ProductType { get; set; }

    /// <summary>As authored; see <see cref="GetOverridableMetaData"/>.</summary>
    public ProductMetaData MetaData { get; set; } = new();

    public List<RewardBase?> Rewards { get; set => field = value ?? []; } = [];

    /// <summary>Skips rewards that can't be applied. False when another one fails; the rest are given all the same.</summary>
    public virtual AsyncResult<bool> ApplyProduct() =>
        ForRewards(reward => reward.CanApplyReward ? reward.ApplyReward() : null, "apply", "to", () => OnProductApplied?.Invoke(this)).AsAsyncResult();

    /// <summary>If the game ends before an order is confirmed, the order comes again. A product that grants something itself must then recognise it.</summary>
    public virtual AsyncResult<bool> ApplyOrder(StoreOrder order) => ApplyProduct();

    public virtual AsyncResult<bool> RescindProduct() =>
        ForRewards(reward => reward.CanRescindReward ? reward.RescindReward() : null, "rescind", "from", () => OnProductRescinded?.Invoke(this))
            .AsAsyncResult();

    public virtual bool IsProductEnabledForPlatform(PlatformFlags platform) => Enabled && (SupportedPlatforms & platform) != 0;

    public virtual string GetProductIdForPlatform(PlatformFlags platform) =>
        PlatformProductId.Find(entry => (entry.key & platform) != 0)?.value ?? GeneralProductId;

    /// <param name="id">Null to use the general id there again.</param>
    public void SetProductIdForPlatform(PlatformFlags platform, string? id)
    {
        foreach (var entry in PlatformProductId) entry.key &= ~platform;
        PlatformProductId.RemoveAll(entry => entry.key == PlatformFlags.Empty);
        if (!id.IsNullOrEmpty()) PlatformProductId.Add(new PlatformProductID { key = platform, value = id });
    }

    /// <summary>What the store has supplied, or else what is authored.</summary>
    public ProductMetaData GetOverridableMetaData() => overrideMetaData ?? MetaData;

    /// <param name="fillBlanks">True to keep the present values where the new data has none, except for <c>Price</c>.</param>
    public void SetOverrideMetaData(ProductMetaData data, bool fillBlanks)
    {
        var old = GetOverridableMetaData();
        overrideMetaData = !fillBlanks ? data : data with
        {
            Icon = data.Icon ?? old.Icon,
            Title = Or(data.Title, old.Title),
            Description = Or(data.Description, old.Description),
            CurrencyCode = Or(data.CurrencyCode, old.CurrencyCode),
            PriceString = Or(data.PriceString, old.PriceString),
        };

        static string? Or(string? text, string? otherwise) => string.IsNullOrWhiteSpace(text) ? otherwise : text;
    }

    public virtual void ResetData() => overrideMetaData = null;

    public override string ToString() => $"{Name} ({GetProductIdForPlatform(Platform.Current)})";

    async Task<bool> ForRewards(Func<RewardBase, AsyncResult<bool>?> change, string verb, string direction, Action onSuccess)
    {
        bool success = true;
        foreach (var (slot, reward) in Rewards.Index())
        {
            if (reward == null || change(reward) is not { } changing || await changing.Task) continue;
            success = false;
            EngineLog.Error($"{this} was unable to {verb} the reward {reward} (Slot: {slot}) {direction} the player");
        }
        if (success) onSuccess();
        return success;
    }

    public sealed record ProductMetaData
    {
        public Picture? Icon { get; set; }
        public string? Title { get; set; }
        public string? Description { get; set; }
        public string? CurrencyCode { get; set; }
        public float Price { get; set; }
        public string? PriceString { get; set; }
    }

    public sealed class PlatformProductID : GenericMapping<PlatformFlags, string>;
}
