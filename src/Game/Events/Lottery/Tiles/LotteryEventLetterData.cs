namespace Lumavale.Events;

/// <summary>One letter of a word. Its id ends with its index in the word.</summary>
public sealed record LotteryEventLetterData : IILotteryEventTileData
{
    public char Letter { get; set; }
    public string ItemID { get; set; } = "";
    public float Probability { get; set; }

    public int GetLetterIndex => int.TryParse(ItemID.Replace(LotteryEventScriptable.LETTER_ID_PREFIX, ""), out int index) ? index : 0;
}
