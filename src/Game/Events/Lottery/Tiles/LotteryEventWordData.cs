namespace Lumavale.Events;

/// <summary>A word to be dug up. Authors write <c>&lt;Item Word="SAFARI" Weight="8"/&gt;</c>.</summary>
public sealed class LotteryEventWordData
{
    public LotteryEventLetterData[] LetterData { get; set; } = [];

    public string Word
    {
        get => string.Concat(LetterData.Select(letter => letter.Letter));
        set => LetterData = [.. value.Select((letter, index) => new LotteryEventLetterData
        {
            Letter = letter,
            ItemID = LotteryEventScriptable.LETTER_ID_PREFIX + index,
            Probability = Weight,
        })];
    }

    /// <summary>Weight of each letter.</summary>
    public float Weight
    {
        get;
        set
        {
            field = value;
            Array.ForEach(LetterData, letter => letter.Probability = value);
        }
    }
}
