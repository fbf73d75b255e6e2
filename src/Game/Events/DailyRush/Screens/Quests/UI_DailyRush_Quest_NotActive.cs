namespace Lumavale.Events;

/// <summary>A sealed letter: a quest that is done or still to come, with its points, or a bonus with what is in it.</summary>
public sealed class UI_DailyRush_Quest_NotActive : UI_DailyRush_Quest
{
    const string Jiggle = "Jiggle";

    public required UIImage Letter { get; set; }
    /// <summary>One for each <see cref="DailyRushSetItem.ItemType"/>.</summary>
    public required Picture[] LockedLetters { get; set; }
    public required Picture CompletedLetter { get; set; }
    public required SceneObject lockedVersionObject, completedVersionObject;
    public required SceneObject Trophy { get; set; }
    public required TextLabel Points { get; set; }
    /// <summary>Colour of the text, except on the dark letter of a super quest.</summary>
    public Color Ink { get; set; }
    public required RewardRow BonusRewards { get; set; }
    [NeedsAnimator(Parameters = [Jiggle])]
    public required Animator LockAnimator { get; set; }

    public void SetUpQuest(QuestCardPosition questCardPosition, DailyRushSetItem setItem, int questNumber, bool isComplete)
    {
        SetUpQuest(questCardPosition, setItem, questNumber);
        Letter.Picture = isComplete ? CompletedLetter : LockedLetters[(int)setItem.type];
        bool isOnDarkLetter = !isComplete && setItem.type == DailyRushSetItem.ItemType.Super;
        var colour = isOnDarkLetter ? Color.White : Ink;
        Points.Color = colour;
        Title.TextColour = colour;
        lockedVersionObject.SetActive(!isComplete);
        completedVersionObject.SetActive(isComplete);
        Trophy.SetActive(setItem.goal != null);
        Points.Text = $"x{setItem.RewardedContestPoints}";
        BonusRewards.Show(setItem.rewards);
    }

    public void UI_ShowToolTip()
    {
        if (completedVersionObject.ActiveSelf) return;
        (Object.GetAbove<PNL_DailyRush>() ?? throw new InvalidOperationException("Could not find daily rush panel")).ShowToolTip(this);
        LockAnimator.SetTrigger(Jiggle);
    }
}
