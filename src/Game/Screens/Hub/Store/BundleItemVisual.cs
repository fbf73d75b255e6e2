using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>One thing that a <see cref="StoreBundle"/> may hold, with its amount. It is hidden if the bundle doesn't hold it.</summary>
public sealed class BundleItemVisual : Component
{
    /// <summary>An item of the catalogue, a group of timed items, or the code of a currency.</summary>
    public string itemID = "";

    public required UIImage image;
    public required UILocLabelTextMesh amountLabel;

    /// <summary>True to show the total time of the group's items instead of their number.</summary>
    public bool useConsumableTime;

    /// <summary>
    /// Pictures for growing amounts. The last one whose threshold is reached is shown. A picture with a negative threshold is left out if the
    /// threshold of an earlier one is reached.
    /// </summary>
    public List<IconThreshold> thresholds = [];

    public void Show(ICatalogItem bundle)
    {
        var items = bundle.BundleItems.Select(line => (line.Id, line.Quantity, Item: ServerService.GetCatalogItem(line.Id))).ToList();
        int count = items.Find(line => line.Id == itemID || line.Item?.UsagePeriodGroup == itemID).Quantity;
        int money = bundle.BundleCurrencies.FirstOrDefault(line => line.Id == itemID).Quantity;
        Object.SetActive(count > 0 || money > 0);
        ApplyThreshold(count > 0 ? count : money);
        if (count == 0) amountLabel.SetNumber(money);
        else if (!useConsumableTime) amountLabel.Set("Item_Count", [LocSubstring.Number(count)]);
        else
        {
            double minutes = items.Where(line => line.Item?.UsagePeriodGroup == itemID)
                .Sum(line => (line.Item!.UsagePeriod?.TotalMinutes ?? 0) * line.Quantity);
            TimedInfo.FromMinutes((int)minutes).WriteTo(amountLabel);
        }
    }

    public void ApplyThreshold(int value)
    {
        IconThreshold? chosen = null;
        foreach (var entry in thresholds)
            if (value >= entry.threshHold && (entry.threshHold >= 0 || chosen == null)) chosen = entry;
        if (chosen != null) image.Picture = chosen.thresholdSprite;
    }

    public sealed class IconThreshold
    {
        public int threshHold;
        public required Picture thresholdSprite;
    }
}
