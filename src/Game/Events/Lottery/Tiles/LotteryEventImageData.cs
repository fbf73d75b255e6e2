namespace Lumavale.Events;

/// <summary>A set of equal pictures that pays coins when it is full. Its id ends with its index among the sets.</summary>
public sealed record LotteryEventImageData : IILotteryEventTileData
{
    /// <summary>Number of pictures in a full set.</summary>
    public const int TotalCollections = 3;

    public string ItemID { get; set; } = "";
    public float Probability { get; set; }
    public int RewardAmount { get; set; }

    public int GetImageIndex => int.TryParse(ItemID.Replace(LotteryEventScriptable.IMAGE_ID_PREFIX, ""), out int index) ? index : 0;
}
