namespace Lumavale.UI;

/// <summary>Shows a thing that is given or sold: its picture, and below it how many there are or how long it lasts.</summary>
public sealed class ItemIcon : Component
{
    /// <summary>Number of coins from which each heap is shown, from the smallest heap to the largest. A negative number gets the smallest, too.</summary>
    static readonly int[] heaps = [0, 1000, 2000, 5000, 10_000];

    public required UIImage Icon { get; set; }

    public required UILocLabelTextMesh Count { get; set; }

    public required SceneObject Band { get; set; }

    public required UILocLabelTextMesh Duration { get; set; }

    /// <param name="isGift">True for a gift, which gets the heap of ten times as many coins.</param>
    public static Picture HeapOf(long coins, bool isGift = false) =>
        Assets.Load<Picture>("rewards/coins-" + Math.Max(1, heaps.Count(least => coins * (isGift ? 10 : 1) >= least)));

    /// <summary>Shows the count as "x3".</summary>
    public void ShowCount(Picture picture, long count)
    {
        Show(picture, isTimed: false);
        Count.Set("Item_Count", [LocSubstring.Number(count)]);
    }

    /// <summary>Shows the amount as "2,500".</summary>
    public void ShowAmount(Picture picture, long amount)
    {
        Show(picture, isTimed: false);
        Count.SetNumber(amount);
    }

    /// <inheritdoc cref="HeapOf"/>
    public void ShowCoins(long coins, bool isGift = false) => ShowAmount(HeapOf(coins, isGift), coins);

    /// <summary>Shows the time as "30 min", or in hours when that is a whole number.</summary>
    public void ShowMinutes(Picture picture, int minutes) => ShowTimed(picture, TimedInfo.FromMinutes(minutes));

    /// <inheritdoc cref="ShowMinutes"/>
    public void ShowTimed(Picture picture, TimedInfo time)
    {
        Show(picture, isTimed: true);
        time.WriteTo(Duration);
    }

    /// <summary>Shows the picture without a count or a time.</summary>
    public void ShowAlone(Picture picture)
    {
        Show(picture, isTimed: false);
        Count.Object.SetActive(false);
    }

    void Show(Picture picture, bool isTimed)
    {
        Icon.Picture = picture;
        Icon.Object.SetActive(true);
        Count.Object.SetActive(!isTimed);
        Band.SetActive(isTimed);
    }
}
