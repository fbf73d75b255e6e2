using Lumavale.Screens.Level;

namespace Lumavale.UI;

public sealed class LevelWidgetTests : Tests.GameTest
{
    [Theory]
    [InlineData(2, "2")]
    [InlineData(3, "")]
    public void Only_the_pressed_tab_shows_its_body(int pressed, string shown)
    {
        var tabs = new SceneObject("Tabs").Add<ButtonTabs>();
        tabs.ToggleElements = [.. Enumerable.Range(0, 3).Select(index => new ButtonTabs.ButtonToggleElements { Body = new SceneObject($"{index}") })];

        tabs.ButtonEvent_SetButtonAsActive(pressed);

        Assert.Equal(shown, string.Concat(tabs.ToggleElements.Where(tab => tab.Body!.ActiveSelf).Select(tab => tab.Body!.Name)));
    }

    [Theory]
    [InlineData(true, .9f)]
    [InlineData(false, 1)]
    public void A_held_button_shrinks_if_it_can_be_used_and_grows_back(bool isUsable, float heldScale)
    {
        var button = new SceneObject("Button");
        button.Add<UIButton>().Interactable = isUsable;
        var press = button.Add<ButtonPressAnimator>();
        Step(2);

        press.OnPointerDown(default!);
        Step(30);
        Assert.Equal(heldScale, button.LocalScale.X, .011f);
        press.OnPointerExit(default!);
        Step(30);
        Assert.Equal(1, button.LocalScale.X, .011f);
    }

    [Fact]
    public void A_changed_text_gets_its_effect_and_is_copied()
    {
        var root = new SceneObject("Label") { ActiveSelf = false };
        var label = root.Add<TextLabel>();
        var copy = new SceneObject("Copy", root).Add<TextLabel>();
        root.Add<TextEffect>().Effect = new ColourTextMeshEffect { Colour = Color.Parse("#FF0000") };
        root.Add<TextCopyGroup>();
        root.SetActive(true);
        Step(2);

        label.Text = "Bloom";
        Step(2);

        Assert.Equal(("Bloom", Color.Parse("#FF0000")), (copy.Text, label.Vertices[^1].Color));
    }
}
