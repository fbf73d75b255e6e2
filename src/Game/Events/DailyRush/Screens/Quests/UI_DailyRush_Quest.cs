namespace Lumavale.Events;

/// <summary>A quest as a letter on the day's ribbon.</summary>
public abstract class UI_DailyRush_Quest : Component
{
    public enum QuestCardPosition { Top, Middle, Bottom }

    public required UILocLabelTextMesh Title { get; set; }
    /// <summary>The piece of ribbon that leads on to the next letter.</summary>
    public required SceneObject Ribbon { get; set; }

    /// <param name="questNumber">The quest's number among those of its type, from 1.</param>
    public virtual void SetUpQuest(QuestCardPosition questCardPosition, DailyRushSetItem setItem, int questNumber)
    {
        Ribbon.SetActive(questCardPosition != QuestCardPosition.Bottom);
        LocID text = setItem.type switch
        {
            DailyRushSetItem.ItemType.Bonus => "DailyRush_Bonus",
            DailyRushSetItem.ItemType.Super => "DailyRush_SuperQuest",
            _ => "DailyRush_Quest",
        };
        Title.Set(text, [LocSubstring.Number(questNumber)]);
    }
}
