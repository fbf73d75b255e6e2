using Lumavale.Outside;

namespace Lumavale.Backend;

/// <summary>Records inside the <see cref="CoreData"/>.</summary>
public static class PlayerData
{
    public sealed class Lives
    {
        /// <summary>When each lost life comes back, in Unix seconds.</summary>
        public List<long> rechargeTimeStamps = [];

        /// <summary>Lives above the maximum.</summary>
        public int extraLives;

        /// <summary>Gives back the life that would have come last; false when none is still to come.</summary>
        public bool TryRechargeLife(DateTime utcNow) => TryRecharge(rechargeTimeStamps, utcNow == default ? OutsideWorld.UtcNow : utcNow);

        internal static bool TryRecharge(List<long> stamps, DateTime utcNow)
        {
            int last = stamps.FindLastIndex(stamp => TimeUtils.FromUnixSeconds(stamp) > utcNow);
            if (last >= 0) stamps.RemoveAt(last);
            return last >= 0;
        }
    }
}
