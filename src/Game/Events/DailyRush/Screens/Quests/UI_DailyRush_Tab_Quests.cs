using System.Numerics;
using static Lumavale.Events.UI_DailyRush_Quest;

namespace Lumavale.Events;

/// <summary>
/// The day's quests: letters on one ribbon, left and right by turns, with the open one in the middle of the view. Empty while no day runs.
/// In a wide window the ribbon runs from left to right, up and down.
/// </summary>
public sealed class UI_DailyRush_Tab_Quests : UI_DailyRush_Tab
{
    public required UI_DailyRush_QuestActive dailyQuestActiveObject;
    public required UI_DailyRush_Quest_NotActive dailyRushQuestNotActiveTemplate;
    public required UIScroll ScrollView { get; set; }
    /// <summary>Where the ribbon begins.</summary>
    public required UIRect Dove { get; set; }
    /// <summary>The notice below a set that is finished or missing.</summary>
    public required UIRect ComeBackTomorrow { get; set; }
    /// <summary>How far from the middle a sealed letter hangs.</summary>
    public float Sideways { get; set; } = 250;
    /// <summary>Degrees by which a sealed letter leans.</summary>
    public float Tilt { get; set; } = 6;
    public float TopPadding { get; set; } = 40;
    public float BottomPadding { get; set; } = 240;

    /// <summary>In a wide window: how wide a sealed letter and the dove are on the ribbon.</summary>
    public float LetterWidth { get; set; } = 540;
    /// <summary>In a wide window: how far the ribbon swings up and down.</summary>
    public float Swing { get; set; } = 90;

    /// <summary>The end of the ribbon in its picture, seen from its start at the upper left.</summary>
    static readonly Vector2 drawnRibbon = new(500, -250);

    readonly List<UI_DailyRush_Quest_NotActive> sealedLetters = [];

    public override DateTime? EndTime => Rush.PlayerEventData.EventIsActive ? Rush.PlayerEventData.EventEndDateTime : null;

    public override void SetUpTab()
    {
        var tiers = Rush.CurrentDailyRushSet?.SetItems ?? [];
        int passed = Rush.TypedPlayerEventData.ClaimedTiers;
        dailyQuestActiveObject.Object.SetActive(Rush.CurrentTier != null);
        ComeBackTomorrow.Object.SetActive(Rush.CurrentTier == null);
        foreach (var letter in sealedLetters) letter.Object.SetActive(false);

        bool isWide = WhenWide.IsWide;
        // The dove and the letters in their order, each with the length of ribbon that it takes.
        List<(UIRect Thing, float Length)> items = [(Dove, isWide ? LetterWidth : Dove.SizeDelta.Y)];
        foreach (var (index, tier) in tiers.Index())
        {
            var position =
                index == 0 ? QuestCardPosition.Top
                : index == tiers.Length - 1 ? QuestCardPosition.Bottom
                : QuestCardPosition.Middle;
            int number = tiers.Take(index + 1).Count(other => other.type == tier.type);
            UI_DailyRush_Quest card = tier == Rush.CurrentTier ? dailyQuestActiveObject : Seal(index);
            if (card is UI_DailyRush_Quest_NotActive closed) closed.SetUpQuest(position, tier, number, isComplete: index < passed);
            else card.SetUpQuest(position, tier, number);
            var rect = card.Object.Rect!;
            float length =
                !isWide ? rect.SizeDelta.Y
                : card == dailyQuestActiveObject ? rect.SizeDelta.X
                : LetterWidth;
            items.Add((rect, length));
            // Each letter lies over the ribbon that leads to it.
            card.Object.SiblingIndex = card.Object.Parent!.Children.Count - 1;
        }
        if (ComeBackTomorrow.Object.ActiveSelf)
            items.Add((ComeBackTomorrow, isWide ? ComeBackTomorrow.SizeDelta.X + LetterWidth / 2 : ComeBackTomorrow.SizeDelta.Y));
        if (isWide) HangSideways(items);
        else HangDown(items);
    }

    UIRect Focus => Rush.CurrentTier != null ? dailyQuestActiveObject.Object.Rect! : ComeBackTomorrow;

    void HangDown(List<(UIRect Thing, float Length)> items)
    {
        float depth = TopPadding;
        foreach (var (index, (thing, length)) in items.Index())
        {
            thing.AnchoredPosition = new Vector2(0, -depth - length / 2);
            depth += length;
            // The dove brings its own ribbon to the first letter.
            if (thing.Object.Get<UI_DailyRush_Quest>() is not { } card) continue;
            float side = SideOf(index - 1);
            // The open letter is higher than the others, so its ribbon begins further down.
            float foot = card == dailyQuestActiveObject ? -250 : 0;
            Lead(card.Ribbon, new Vector2(side * drawnRibbon.X / 2, foot), new Vector2(-side * drawnRibbon.X / 2, foot + drawnRibbon.Y));
        }
        ScrollView.Content.SizeDelta = new Vector2(0, depth + BottomPadding);
        UILayout.Now();
        float seen = ScrollView.View.Size.Y;
        ScrollView.StopMovement();
        // The focus comes a little above the middle of the view.
        float offset = Math.Min(-Focus.AnchoredPosition.Y - seen * .44f, depth + BottomPadding - seen);
        // The dove is seen whole or not at all.
        ScrollView.Content.AnchoredPosition = new Vector2(0, offset < TopPadding + Dove.Size.Y ? 0 : offset);
    }

    void HangSideways(List<(UIRect Thing, float Length)> items)
    {
        var content = ScrollView.Content;
        float length = items.Sum(item => item.Length);
        float seen = ScrollView.View.Size.X / content.Object.LocalScale.X;
        float width = Math.Max(length, seen);
        float at = -length / 2;
        foreach (var (index, (thing, ownLength)) in items.Index())
        {
            // The open letter is as high as the view, so it hangs in the middle.
            thing.AnchoredPosition = new Vector2(at + ownLength / 2, thing == Focus ? 0 : SideOf(index) * -Swing);
            at += ownLength;
        }
        foreach (var ((thing, _), (next, _)) in items.Zip(items.Skip(1)))
            if (thing.Object.Get<UI_DailyRush_Quest>() is { } card) Lead(card.Ribbon, default, next.AnchoredPosition - thing.AnchoredPosition);
        content.SizeDelta = new Vector2(width, 0);
        UILayout.Now();
        ScrollView.StopMovement();
        content.AnchoredPosition = content.AnchoredPosition with { X = (seen / 2 - width / 2 - Focus.AnchoredPosition.X) * content.Object.LocalScale.X };
        ScrollView.HorizontalPosition = Math.Clamp(ScrollView.HorizontalPosition, 0, 1);
    }

    /// <summary>Lays a piece of ribbon between two points of its letter's card.</summary>
    static void Lead(SceneObject ribbon, Vector2 from, Vector2 to)
    {
        // The ribbon's pivot is in the middle of its width, at the height of its start.
        ribbon.LocalPosition = new Vector2((from.X + to.X) / 2, from.Y);
        ribbon.LocalScale = (to - from) / drawnRibbon;
    }

    static int SideOf(int index) => index % 2 == 0 ? -1 : 1;

    UI_DailyRush_Quest_NotActive Seal(int index)
    {
        while (sealedLetters.Count <= index)
        {
            var letter = dailyRushQuestNotActiveTemplate.Object.Instantiate(ScrollView.Content.Object, active: false);
            sealedLetters.Add(letter.Get<UI_DailyRush_Quest_NotActive>()!);
        }
        var card = sealedLetters[index];
        var hook = card.Letter.Object.Parent!;
        hook.Rect!.AnchoredPosition = new Vector2(WhenWide.IsWide ? 0 : SideOf(index) * Sideways, 0);
        hook.LocalRotation = -SideOf(index) * Tilt;
        card.Object.SetActive(true);
        return card;
    }
}
