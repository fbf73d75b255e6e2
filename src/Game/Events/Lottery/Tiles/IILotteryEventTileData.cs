namespace Lumavale.Events;

/// <summary>Something that can lie under a tile.</summary>
public interface IILotteryEventTileData
{
    /// <summary>Weight among everything that can be drawn.</summary>
    float Probability { get; }

    string ItemID { get; }
}
