using Lumavale.Screens.Hub;

namespace Lumavale.Tests;

/// <summary>The game's own panels, in the game as it starts.</summary>
public class PanelContentTests : GameTest
{
    readonly UIPanelService panels;

    public PanelContentTests()
    {
        ContentFolders.Open();
        Scenes.Load(Assets.Load<SceneObject>("framework/first-scene"));
        for (int i = 0; i < 1000 && !GameFrameworkBootstrapper.FrameworkInitialised; i++) Step();
        // The square belongs to the program, which is not here.
        Assert.All(TakeErrors(), error => Assert.Contains("FSM_Square", error));
        panels = Service.Get<UIPanelService>();
        panels.HideAll();
    }

    [Fact]
    public void Every_panel_opens_shows_its_texts_whole_in_every_language_and_closes()
    {
        var cut = new List<string>();
        foreach (var id in panels.settings!.PanelTemplates.Select(template => template.panelID))
        {
            var panel = panels.Show(id);
            Step(60);
            Assert.Equal((id.ToString(), UIPanel.PanelOnState), (id.ToString(), panel.CurrentState));
            foreach (var language in LocLanguagesInfo.EnabledLanguages)
            {
                LocManager.SetLanguage(language);
                Step();
                foreach (var label in panel.Object.GetAllBelow<TextLabel>())
                    if (label.Overflow != TextOverflow.Ellipsis && label.Layout.FirstOverflowing >= 0) cut.Add($"{id} ({language}): {label.Text}");
            }
            panels.Hide(id);
            StepUntil(panel.WaitClosed());
        }
        Assert.Empty(cut);
    }

    [Fact]
    public void Switches_in_the_settings_are_kept_and_the_language_changes_all_texts()
    {
        var panel = (PNL_Settings)panels.Show(UIPanelIds.Settings);
        Step(60);
        Assert.True(panel.MusicToggle.Value);
        UIEvents.Submit(panel.MusicToggle.Object);
        Assert.Equal((false, true), (SettingsBehaviour.MusicEnabled.Value, SettingsBehaviour.SFXEnabled.Value));
        string title = panel.PopupTitle!.Get<TextLabel>()!.Text;
        panel.UI_NextLanguage();
        Assert.NotEqual(title, panel.PopupTitle.Get<TextLabel>()!.Text);
        panels.Hide(UIPanelIds.Settings);
        Step(60);
        panels.Show(UIPanelIds.Settings);
        Assert.Equal((false, true), (panel.MusicToggle.Value, panel.SFXToggle.Value));
    }
}
