using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>A player's tokens, board and word.</summary>
public sealed class LotteryEventPlayerData : EventPlayerData, LotteryEventClaim.LotteryEventData
{
    public int LotteryEventTokens { get; set; }

    /// <summary>Bought tokens that came when the instance was over: the next one begins with them.</summary>
    public int CarriedTokens { get; set; }

    /// <summary>The store's latest orders whose tokens are counted.</summary>
    public List<string> GrantedOrders { get; set; } = [];

    /// <summary>The id of what was found, by tile.</summary>
    public Dictionary<int, string> ClaimedTiles { get; set; } = [];

    /// <summary>What the next tile holds follows from it; 0 before the first.</summary>
    public uint Luck { get; set; }

    /// <summary>Counts on past the last word; none before the first instance.</summary>
    public int? WordIndex { get; set; }

    public int TotalWordsSeen { get; set; }
    public int LevelEventStarted { get; set; }

    /// <summary>A bit for each letter of the word.</summary>
    public int ClaimedLetters { get; set; }

    /// <summary>The complete word is paid for, and only waits to be celebrated.</summary>
    public bool WordRewardClaimed { get; set; }

    public int[] ClaimedImageAmounts { get; set; } = [];
    public bool HasSeenPromoPopup { get; set; }
    public bool HasEventClosed { get; set; }
    public DateTime? FTUEStartTime { get; set; }

    int LotteryEventClaim.LotteryEventData.ForceShowPromoPopupValue => ForceShowPromoPopupValue;

    public bool IsLetterClaimed(int index) => (ClaimedLetters & 1 << index) != 0;

    public void AddClaimedLetter(int index) => ClaimedLetters |= 1 << index;

    public void ClearWord() => (ClaimedLetters, WordRewardClaimed) = (0, false);
}
