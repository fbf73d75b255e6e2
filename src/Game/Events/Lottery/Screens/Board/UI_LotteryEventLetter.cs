namespace Lumavale.Events;

/// <summary>A letter on a flag: pale until it is found.</summary>
public sealed class UI_LotteryEventLetter : Component
{
    public required TextLabel[] letterText;
    public required SceneObject ClaimedObj { get; set; }
    public required SceneObject UnclaimedObj { get; set; }

    /// <summary>Hangs a word on a row of flags, and hides the flags that are left over.</summary>
    public static void Spell(IEnumerable<UI_LotteryEventLetter> slots, LotteryEventWordData word, Func<int, bool> isClaimed)
    {
        foreach (var (index, slot) in slots.Index())
        {
            slot.Object.SetActive(index < word.LetterData.Length);
            if (slot.Object.ActiveSelf) slot.Refresh(word.LetterData[index].Letter, isClaimed(index));
        }
    }

    public void Refresh(char letter, bool claimed)
    {
        foreach (var label in letterText) label.Text = letter.ToString();
        ClaimedObj.SetActive(claimed);
        UnclaimedObj.SetActive(!claimed);
    }
}
