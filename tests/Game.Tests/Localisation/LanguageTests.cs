using Lumavale.Tests;
using static Lumavale.Localisation.LocLanguages;

namespace Lumavale.Localisation;

public class LanguageTests : GameTest
{
    const string Key = LocManager.SelectedLanguagePlayerPrefKey;

    readonly LocManager manager = new SceneObject("Texts").Add<LocManager>();

    [Theory]
    [InlineData("de", German)]
    [InlineData("pt-PT", Brazilian_Portuguese)]
    [InlineData("zh-TW", Chinese_Traditional)]
    [InlineData("zh-Hans-CN", Chinese_Simplified)]
    [InlineData("zh", null)]
    [InlineData("nl-NL", null)]
    public void The_device_decides_at_first(string device, LocLanguages? language) => Assert.Equal(language, LocLanguagesInfo.FromDevice(device));

    [Fact]
    public void A_language_that_may_not_be_shown_becomes_english()
    {
        Preferences.Set(Key, (int)Japanese);
        Assert.Equal(Japanese, LocManager.CurrentLanguage);
        LocManager.SetLanguage(LocManager.CurrentLanguage);
        Assert.Equal((English, 0), (LocManager.CurrentLanguage, Preferences.GetInt(Key, -1)));

        LocManager.SetLanguage(Spanish);
        Assert.Equal(9, Preferences.GetInt(Key));
        new SceneObject("").Add<LocNotifier>().ChangeToNextLanguage();
        Assert.Equal(English, LocManager.CurrentLanguage);

        manager.Settings.EnglishOnlyMode = LocManager.EnglishOnlyMode.EnglishOnly;
        LocManager.SetLanguage(German);
        Assert.Equal(English, LocManager.CurrentLanguage);
    }

    [Fact]
    public void Every_label_changes_with_the_language_and_direct_texts_stay()
    {
        Author(("texts/a.txt", "hello\n  en Hello [0]\n  de Hallo [0]\nworld\n  en World\n  de Welt"));
        UILocLabelTextMesh Make(bool active)
        {
            var target = new SceneObject("Label") { ActiveSelf = active };
            target.Add<TextLabel>();
            return target.Add<UILocLabelTextMesh>();
        }
        var shown = Make(true);
        var hidden = Make(false);
        var direct = Make(true);
        shown.Set("hello", [(LocID)"world"]);
        hidden.Set("world");
        direct.SetTextDirectly("hello");
        Assert.Equal("Hello World", shown.TextMesh.Text);
        LocManager.SetLanguage(German);
        Assert.Equal(("Hallo Welt", "Welt", "hello"), (shown.TextMesh.Text, hidden.TextMesh.Text, direct.TextMesh.Text));
    }

    [Fact]
    public void A_style_without_a_font_in_a_language_takes_the_next_best()
    {
        LocDisplayStyleFontInfo Info(string key) => new() { RichTextFontInfo = { Font = { ResourceKey = key } } };
        manager.Fonts[English] = new() { [LocalisationTextDisplayStyleTypes.Default] = Info("english"), [LocalisationTextDisplayStyleTypes.Body] = Info("english-body") };
        manager.Fonts[French] = new() { [LocalisationTextDisplayStyleTypes.Default] = Info("french") };
        string? Font() => manager.GetTextMeshLocDisplayStyleInfoOrDefault(LocalisationTextDisplayStyleTypes.Body)?.Font.ResourceKey;

        LocManager.SetLanguage(French);
        Assert.Equal("french", Font());
        LocManager.SetLanguage(German);
        Assert.Equal("english", Font()); // English lends only its default style
    }

    [Fact]
    public void Tables_that_can_not_be_had_leave_the_built_in_one()
    {
        Author(("texts/a.txt", "hello\n  en Hello"));
        var service = new SceneObject("Service").Add<LocalisationService>();
        service.AddressesForIndividualLocTables = ["remote/newer"];
        StepUntil(service.InitEssentials());
        Assert.True(service.LocalisationInitialised);
        Assert.Equal("Hello", LocManager.GetTextViaLocHashID((LocID)"hello"));
    }
}
