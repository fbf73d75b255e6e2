using Lumavale.Screens.Hub;
using Lumavale.Tests;

namespace Lumavale.UI;

/// <summary>The game's own panels, in the game as it starts.</summary>
public class PanelContentTests : GameTest
{
    readonly UIPanelService panels;

    public PanelContentTests()
    {
        ContentFolders.Open();
        Services.QVAnalyticsService.AgreeInAdvance();
        GameStart.Open();
        for (int i = 0; i < 1000 && !GameFrameworkBootstrapper.FrameworkInitialised; i++) Step();
        Step();
        panels = Service.Get<UIPanelService>();
        panels.HideAll();
    }

    [Fact]
    public void Switches_in_the_settings_are_kept_and_the_language_changes_all_texts()
    {
        var panel = (PNL_Settings)panels.Show(UIPanelIds.Settings);
        Step(60);
        Assert.True(panel.MusicToggle.Value);
        UIEvents.Submit(panel.MusicToggle.Object);
        Assert.Equal((false, true), (SettingsBehaviour.MusicEnabled.Value, SettingsBehaviour.SFXEnabled.Value));
        var title = panel.Object.FindDeep("Title")!.Get<TextLabel>()!;
        UIEvents.Submit(panel.Object.FindDeep("Language")!);
        Step(60);
        var german = panels.GetPanel(UIPanelIds.Languages).Object.FindDeep("German")!;
        UIEvents.Submit(german);
        Assert.Equal("Français", german.Parent!.Find("French/Label")!.Get<TextLabel>()!.Text);
        Step(60);
        Assert.Equal(("Einstellungen", PNL_Languages.IconOf(LocLanguages.German)), (title.Text, panel.LanguageImage.Picture));
        panels.Hide(UIPanelIds.Settings);
        Step(60);
        panels.Show(UIPanelIds.Settings);
        Assert.Equal((false, true), (panel.MusicToggle.Value, panel.SFXToggle.Value));
    }

    [Fact]
    public void The_popup_shown_last_lies_on_top_and_the_back_key_closes_only_that()
    {
        if (Camera.Main == null) new SceneObject("Camera").Add<Camera>();
        var below = panels.Show(UIPanelIds.Credits);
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
        int presses = 0;
        button.Get<UIButton>()!.OnClick.Add(() => presses++);
        Step(60);
        UIEvents.Submit(button);
        Step(6); // A SuperButton takes no press so soon after another.
        UIEvents.Submit(button);
        Assert.Equal((1, false), (presses, panels.GetPanel(UIPanelIds.Languages).IsPanelClosed));
    }

    [Fact]
    public void A_timer_that_has_ended_leaves_its_label_alone()
    {
        var timer = Assets.Load<SceneObject>("ui/timer").Instantiate().Get<TimerDisplay>()!;
        timer.SetDuration(TimeSpan.FromSeconds(-30));
        Step(3);
        Assert.Equal("00:00:00", timer.label.TextMesh.Text);
        timer.label.SetTextDirectly("untouched");
        Step(3);
        Assert.Equal("untouched", timer.label.TextMesh.Text);
    }
}
