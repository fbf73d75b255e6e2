namespace Lumavale.UI;

/// <summary>A thing that is given or sold: its picture, and at its foot how many there are or how long it lasts.</summary>
public sealed class ItemIcon : Component
{
    /// <summary>From so many coins on the next larger heap is shown.</summary>
    static readonly int[] heaps = [0, 1000, 2000, 5000, 10_000];

    public required UIImage Icon { get; set; }

    public required UILocLabelTextMesh Count { get; set; }

    public required SceneObject Band { get; set; }

    public required UILocLabelTextMesh Duration { get; set; }

    /// <param name="isGift">A gift looks as large as a purchase of ten times as much.</param>
    public static Picture HeapOf(long coins, bool isGift = false) =>
        Assets.Load<Picture>("rewards/coins-" + Math.Max(1, heaps.Count(least => coins * (isGift ? 10 : 1) >= least)));

    /// <summary>"x3"</summary>
    public void ShowCount(Picture picture, long count)
    {
        Show(picture, isTimed: false);
        Count.Set("Item_Count", [LocSubstring.Number(count)]);
    }

    /// <summary>"2,500"</summary>
    public void ShowAmount(Picture picture, long amount)
    {
        Show(picture, isTimed: false);
        Count.SetNumber(amount);
    }

    /// <inheritdoc cref="HeapOf"/>
    public void ShowCoins(long coins, bool isGift = false) => ShowAmount(HeapOf(coins, isGift), coins);

    /// <summary>"30 min", or in hours where that is a whole number.</summary>
    public void ShowMinutes(Picture picture, int minutes) => ShowTimed(picture, TimedInfo.FromMinutes(minutes));

    /// <inheritdoc cref="ShowMinutes"/>
    public void ShowTimed(Picture picture, TimedInfo time)
    {
        Show(picture, isTimed: true);
        time.WriteTo(Duration);
    }

    /// <summary>Without count or time.</summary>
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
