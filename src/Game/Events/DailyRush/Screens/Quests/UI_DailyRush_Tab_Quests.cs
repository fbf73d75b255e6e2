using System.Numerics;
using static Lumavale.Events.UI_DailyRush_Quest;

namespace Lumavale.Events;

/// <summary>The day's quests: letters on one ribbon, left and right by turns, with the open one in the middle of the view. Empty while no day runs.</summary>
public sealed class UI_DailyRush_Tab_Quests : UI_DailyRush_Tab
{
    public required UI_DailyRush_QuestActive dailyQuestActiveObject;
    public required SceneObject dailyRushQuestNotActiveTemplate;
    public required UIScroll scrollView;
    /// <summary>Where the ribbon begins, and the notice below a set that is finished or missing.</summary>
    public required UIRect dove, comeBackTomorrow;
    /// <summary>How far from the middle a sealed letter hangs, and by how many degrees it leans.</summary>
    public float sideways = 250, tilt = 6;
    public float topPadding = 40, bottomPadding = 240;

    readonly List<UI_DailyRush_Quest_NotActive> sealedLetters = [];

    public override DateTime? EndTime => Rush.PlayerEventData.EventIsActive ? Rush.PlayerEventData.EventEndDateTime : null;

    public override void SetUpTab()
    {
        var (tiers, passed) = (Rush.CurrentDailyRushSet?.SetItems ?? [], Rush.TypedPlayerEventData.ClaimedTiers);
        dailyQuestActiveObject.Object.SetActive(Rush.CurrentTier != null);
        comeBackTomorrow.Object.SetActive(Rush.CurrentTier == null);
        foreach (var letter in sealedLetters) letter.Object.SetActive(false);

        float depth = topPadding;
        Hang(dove);
        foreach (var (index, tier) in tiers.Index())
        {
            var position = index == 0 ? QuestCardPosition.Top : index == tiers.Length - 1 ? QuestCardPosition.Bottom : QuestCardPosition.Middle;
            int number = tiers.Take(index + 1).Count(other => other.type == tier.type);
            UI_DailyRush_Quest card = tier == Rush.CurrentTier ? dailyQuestActiveObject : Seal(index);
            if (card is UI_DailyRush_Quest_NotActive closed) closed.SetUpQuest(position, tier, number, isComplete: index < passed);
            else card.SetUpQuest(position, tier, number);
            Hang(card.Object.Rect!);
            // The ribbon is drawn for a letter on the left. Each lies over the ribbon that comes from the one above.
            card.ribbon.LocalScale = new Vector2(SideOf(index) < 0 ? 1 : -1, 1);
            card.Object.SiblingIndex = card.Object.Parent!.Children.Count - 1;
        }
        if (comeBackTomorrow.Object.ActiveSelf) Hang(comeBackTomorrow);

        scrollView.Content.SizeDelta = new Vector2(0, depth + bottomPadding);
        UILayout.Now();
        var (focus, seen) = (Rush.CurrentTier != null ? dailyQuestActiveObject.Object.Rect! : comeBackTomorrow, scrollView.View.Size.Y);
        scrollView.StopMovement();
        float offset = Math.Min(-focus.AnchoredPosition.Y - seen * .44f, depth + bottomPadding - seen);
        // The dove is seen whole or not at all.
        scrollView.Content.AnchoredPosition = new Vector2(0, offset < topPadding + dove.Size.Y ? 0 : offset);

        void Hang(UIRect thing)
        {
            thing.AnchoredPosition = new Vector2(0, -depth - thing.SizeDelta.Y / 2);
            depth += thing.SizeDelta.Y;
        }
    }

    static int SideOf(int index) => index % 2 == 0 ? -1 : 1;

    UI_DailyRush_Quest_NotActive Seal(int index)
    {
        while (sealedLetters.Count <= index)
            sealedLetters.Add(dailyRushQuestNotActiveTemplate.Instantiate(scrollView.Content.Object, active: false).Get<UI_DailyRush_Quest_NotActive>()!);
        var card = sealedLetters[index];
        var hook = card.letter.Object.Parent!;
        hook.Rect!.AnchoredPosition = new Vector2(SideOf(index) * sideways, 0);
        hook.LocalRotation = -SideOf(index) * tilt;
        card.Object.SetActive(true);
        return card;
    }
}
