namespace Lumavale.Backend;

/// <summary>The offers of limited time that a player has met.</summary>
public sealed class Monetisation
{
    public string ActiveLimitedTimeOfferId { get; set; } = "";
    public Dictionary<string, LimitedTimeOfferData> LimitedTimeOfferSaveInfo { get; set; } = [];

    public sealed class LimitedTimeOfferData
    {
        public bool HasBeenSeen;

        /// <summary>In Unix seconds.</summary>
        public double ExpireTime;

        public bool SmallBundleBought;
        public bool MediumBundleBought;
        public bool LargeBundleBought;
    }
}
