using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Localisation;
using Lumavale.UI;

namespace Lumavale.Tests;

/// <summary>Every panel of the game, in each of its samples.</summary>
public class PanelSampleTests : GameTest
{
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

        var problems = new List<string>();
        foreach (var sample in PanelSample.All)
        {
            StepUntil(sample.Open());
            var panel = Service.Get<UIPanelService>().GetPanel(sample.Id);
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
            StepUntil(sample.Close());
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }
}
