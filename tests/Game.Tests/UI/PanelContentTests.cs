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

    [Fact]
    public void The_popup_shown_last_lies_on_top_and_the_back_key_closes_only_that()
    {
        if (Camera.Main == null) new SceneObject("Camera").Add<Camera>();
        var below = panels.Show(UIPanelIds.Settings);
        var above = panels.Show(UIPopupIds.PopupDefault);
        foreach (var (isAboveClosed, isBelowClosed) in new[] { (true, false), (true, true) })
        {
            Step(60);
            Input.PressKey(Key.Escape);
            Step();
            Input.ReleaseKey(Key.Escape);
            Step(60);
            Assert.Equal((isAboveClosed, isBelowClosed), (above.IsPanelClosed, below.IsPanelClosed));
        }
    }

    [Fact]
    public void A_button_of_the_kit_does_what_was_authored_once_for_a_double_press()
    {
        var button = panels.Show(UIPanelIds.Settings).Object.FindDeep("Language")!;
        Step(60);
        UIEvents.Submit(button);
        Step(6);
        UIEvents.Submit(button);
        Assert.Equal(LocLanguagesInfo.EnabledLanguages[1], LocManager.CurrentLanguage);
    }
}
