using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>One thing that a <see cref="StoreBundle"/> may hold, with how much of it. It is seen only in bundles that hold it.</summary>
public sealed class BundleItemVisual : Component
{
    /// <summary>An item of the catalogue, a group of timed items, or the code of a currency.</summary>
    public string itemID = "";

    public required UIImage image;
    public required UILocLabelTextMesh amountLabel;

    /// <summary>The amount is the time of the group's items.</summary>
    public bool useConsumableTime;

    /// <summary>Pictures by the least amount that they stand for. The last that is reached counts; a negative one only where none was before it.</summary>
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
            double minutes = items.Where(line => line.Item?.UsagePeriodGroup == itemID).Sum(line => (line.Item!.UsagePeriod?.TotalMinutes ?? 0) * line.Quantity);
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
