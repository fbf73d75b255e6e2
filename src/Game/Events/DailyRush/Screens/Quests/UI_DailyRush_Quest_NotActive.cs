namespace Lumavale.Events;

/// <summary>A sealed letter: a quest that is done or still to come, with its points, or a bonus with what is in it.</summary>
public sealed class UI_DailyRush_Quest_NotActive : UI_DailyRush_Quest
{
    const string Jiggle = "Jiggle";

    public required UIImage letter;
    /// <summary>One for each <see cref="DailyRushSetItem.ItemType"/>.</summary>
    public required Picture[] lockedLetters;
    public required Picture completedLetter;
    public required SceneObject lockedVersionObject, completedVersionObject, trophy;
    public required TextLabel points;
    /// <summary>On all letters but the dark one of a super quest.</summary>
    public Color ink;
    public required RewardRow bonusRewards;
    [NeedsAnimator(Parameters = [Jiggle])]
    public required Animator lockAnimator;

    public void SetUpQuest(QuestCardPosition questCardPosition, DailyRushSetItem setItem, int questNumber, bool isComplete)
    {
        SetUpQuest(questCardPosition, setItem, questNumber);
        letter.Picture = isComplete ? completedLetter : lockedLetters[(int)setItem.type];
        title.TextColour = points.Color = !isComplete && setItem.type == DailyRushSetItem.ItemType.Super ? Color.White : ink;
        lockedVersionObject.SetActive(!isComplete);
        completedVersionObject.SetActive(isComplete);
        trophy.SetActive(setItem.goal != null);
        points.Text = $"x{setItem.RewardedContestPoints}";
        bonusRewards.Show(setItem.rewards);
    }

    public void UI_ShowToolTip()
    {
        if (completedVersionObject.ActiveSelf) return;
        (Object.GetAbove<PNL_DailyRush>() ?? throw new InvalidOperationException("Could not find daily rush panel")).ShowToolTip(this);
        lockAnimator.SetTrigger(Jiggle);
    }
}
