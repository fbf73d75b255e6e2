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

    /// <summary>Id of what was found, by the tile's index.</summary>
    public Dictionary<int, string> ClaimedTiles { get; set; } = [];

    /// <summary>Seed that decides what the next tile holds; 0 before the first tile.</summary>
    public uint Luck { get; set; }

    /// <summary>Number of the present word, from 0. It counts on when the words begin again. Null before the first instance.</summary>
    public int? WordIndex { get; set; }

    /// <summary>Number of the word with which the next instance begins.</summary>
    public int TotalWordsSeen { get; set; }

    /// <summary>The player's level when the instance began.</summary>
    public int LevelEventStarted { get; set; }

    /// <summary>A bit for each letter of the word.</summary>
    public int ClaimedLetters { get; set; }

    /// <summary>True when the complete word's prize was claimed, and only the celebration is missing.</summary>
    public bool WordRewardClaimed { get; set; }

    /// <summary>Number of pictures found for each set.</summary>
    public int[] ClaimedImageAmounts { get; set; } = [];
    public bool HasSeenPromoPopup { get; set; }
    public bool HasEventClosed { get; set; }
    public DateTime? FTUEStartTime { get; set; }

    int LotteryEventClaim.LotteryEventData.ForceShowPromoPopupValue => ForceShowPromoPopupValue;

    public bool IsLetterClaimed(int index) => (ClaimedLetters & (1 << index)) != 0;

    public void AddClaimedLetter(int index) => ClaimedLetters |= 1 << index;

    public void ClearWord() => (ClaimedLetters, WordRewardClaimed) = (0, false);
}
