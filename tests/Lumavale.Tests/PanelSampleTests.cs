using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Localisation;
using Lumavale.UI;

namespace Lumavale.Tests;

/// <summary>Every panel of the game, in each of its samples.</summary>
public class PanelSampleTests : GameTest
{
    /// <summary>Height of the typeface's capitals, in ems; and how many pixels they need to be read.</summary>
    const float CapitalShare = .7f, LeastCapital = 8.95f;

    static readonly (int Width, int Height)[] sizes = [(1080, 1920), (1280, 720)];
    /// <summary>Screens for developers.</summary>
    static readonly string[] mayBeSmall = ["Debug", "DynamicDifficultyDebug", "Kit"];

    [Fact]
    public void Every_panel_opens_shows_its_texts_whole_and_large_enough_in_every_language_and_closes()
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
            foreach (var (size, language) in from size in sizes from language in LocLanguagesInfo.EnabledLanguages select (size, language))
            {
                Display.Resize(size.Width, size.Height);
                LocManager.SetLanguage(language);
                Step();
                var labels = panel.Object.GetAllBelow<TextLabel>();
                problems.AddRange(
                    from label in labels
                    where label.Overflow != TextOverflow.Ellipsis && label.Layout.FirstOverflowing >= 0
                    select $"{sample} ({language}, {size}) cuts: {label.Text}");
                if (!mayBeSmall.Any(sample.ToString().StartsWith))
                    problems.AddRange(
                        from label in labels
                        let capital = label.Layout.Size * CapitalShare * label.Object.Scale.Y * Display.Size.Y / Camera.Main!.View.Height
                        where label.Text.Any(char.IsLetterOrDigit) && capital is > .5f and < LeastCapital
                        select $"{sample} ({language}, {size}) has capitals of {capital:0.0} px: {label.Text}");
            }
            StepUntil(sample.Close());
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }
}
