using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Localisation;
using Lumavale.Playtests;
using Lumavale.UI;

namespace Lumavale.Tests;

/// <summary>Every panel of the game, in each of its samples.</summary>
public class PanelSampleTests : GameTest
{
    /// <summary>What pays or agrees: no key does that.</summary>
    static readonly PanelID[] heedNoKey = ["AppStoreSheet", "PrivacyOptions", "ConsentPopup", "UpdateRequiredPopup", "Match3/BoosterPurchase", "Match3/OutOfMoves"];

    /// <summary>The bars of the hub, and a celebration that can be skipped.</summary>
    static readonly PanelID[] takeTapsAtOnce =
        [UIPanelIds.HubNavBar, UIPanelIds.Currency, "Match3/EndOfRoundCallout", "Match3/EndOfRoundCalloutHard", "Match3/EndOfRoundCalloutSuperHard"];

    [Fact]
    public void Every_panel_opens_shows_its_texts_whole_in_every_language_and_closes()
    {
        ContentFolders.Open();
        Services.QVAnalyticsService.AgreeInAdvance();
        bool hasStarted = false;
        GameStart.Open();
        EventManager.Listen<GameStartupCompleteEvent>(() => hasStarted = true);
        StepUntil(Wait.Until(() => hasStarted).AsTask());
        Step();
        Service.Get<UIPanelService>().HideAll();
        var below = new SceneObject("Below").Add<UICanvas>();
        below.Order = -1000;
        below.Object.Add<UITouchArea>();
        below.Object.Add<UIButton>();

        var problems = new List<string>();
        foreach (var sample in PanelSample.All)
        {
            var opened = sample.Open();
            var panel = Service.Get<UIPanelService>().GetPanel(sample.Id);
            while (!opened.IsCompleted && panel.CurrentState != UIPanel.PanelOnState) Step();
            if (Clickable().Count > 0 && !takeTapsAtOnce.Contains(sample.Id)) problems.Add($"{sample} takes a press as soon as it is open: {string.Join(' ', Clickable())}");
            StepUntil(opened);
            if (panel.CurrentState != UIPanel.PanelOnState) problems.Add($"{sample} is {panel.CurrentState}");
            problems.AddRange(from button in panel.Object.GetAllBelow<PriceButton>() where !button.HasPrice select $"{sample}: {button.Object.Name} has no price");
            problems.AddRange(from label in panel.Object.GetAllBelow<UILocLabelBase>() where !LocManager.HasText(label.AssignedText) select $"{sample}: {label.Object.Name} names no text");
            foreach (var language in LocLanguagesInfo.EnabledLanguages)
            {
                LocManager.SetLanguage(language);
                Step();
                problems.AddRange(
                    from label in panel.Object.GetAllBelow<TextLabel>()
                    where label.Overflow != TextOverflow.Ellipsis && label.Layout.FirstOverflowing >= 0
                    select $"{sample} ({language}) cuts: {label.Text}");
            }
            if (heedNoKey.Contains(sample.Id))
            {
                Perform([.. Gestures.Hit(Key.Enter), .. Gestures.Hit(Key.Space)]);
                if (panel.CurrentState != UIPanel.PanelOnState) problems.Add($"{sample} was answered by a key");
            }
            else if (Clickable() is [var only] && !HearsBackKey(only.Object)) problems.Add($"{sample}: the back key doesn't press {only}, though nothing else can be pressed");
            var covered = Clickable().ConvertAll(touchable => Camera.Main!.ToWorld(touchable.Point));
            StepUntil(sample.Close());
            if (covered.Exists(point => UIEvents.ClickTargetAt(point) != null)) problems.Add($"{sample} has gone, and what lay below it takes a press at once");

            List<Touchable> Clickable() => [.. panel.Object.GetAllBelow<UIButton>().Select(button => Touchable.Of(button.Object)).OfType<Touchable>()];
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    static bool HearsBackKey(SceneObject button) =>
        button.Get<EnterButton>() is { IsOn: true } || Scenes.Roots.SelectMany(root => root.GetAllBelow<AndroidBackButton>()).Any(key => key.superButton?.Object == button);
}
