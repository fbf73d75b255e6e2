using System.Numerics;
using Lumavale.Tests;
using static Lumavale.Localisation.UILocLabelBase;

namespace Lumavale.Localisation;

public class LabelTests : GameTest
{
    static readonly ColourTextMeshEffect red = new() { Code = "c", Colour = new Color(1, 0, 0) };
    readonly UILocLabelTextMesh label;

    public LabelTests()
    {
        new SceneObject("Texts").Add<LocManager>();
        var target = new SceneObject("Label");
        target.Add<TextLabel>();
        label = target.Add<UILocLabelTextMesh>();
        label.TextMeshEffects = new TextMeshEffectSet { Effects = [red] };
    }

    [Theory]
    [InlineData("{c}abc{/c}", "abc", "0-3")]
    [InlineData("x <b>y</b> {C}z{/c}", "x <b>y</b> z", "4-5")]
    [InlineData("{c}a{c}b{/c}c{/c}", "abc", "0-3 1-2")]
    [InlineData("{/c}{c}a{/c}", "{/c}{c}a{/c}", "")]
    [InlineData("{c}open", "{c}open", "")]
    [InlineData("{c:7}abc{/c}", "abc", "0-3")]
    public void Effect_tags_become_ranges(string text, string shown, string ranges)
    {
        Assert.Equal(shown, label.ParseTextEffects(text));
        Assert.Equal(ranges, string.Join(" ", label.ActiveEffects.Select(e => $"{e.StartCharacterIndex}-{e.EndCharacterIndex}")));
    }

    [Fact]
    public void Capitals_leave_tags_alone()
    {
        label.TextMeshEffects!.Effects = [new ColourTextMeshEffect { Code = "c", Bold = true, Italic = true }];
        label.ForceUpperCase = true;
        label.SetTextDirectly("{c}ab{/c} <color=white>c");
        Assert.Equal("<b><i>AB</b></i> <color=white>C", label.TextMesh.Text);
    }

    [Fact]
    public void A_typewriter_shows_one_character_after_the_other()
    {
        int heard = 0;
        label.OnCharacterFadeIn = () => heard++;
        label.TextMeshEffects = null;
        label.FadeInText = true;
        label.SetTextDirectly("abcde");
        string Seen() => string.Concat(Enumerable.Range(0, 5).Select(i => label.TextMesh.Vertices[i * 4].Color.A > 0 ? "abcde"[i] : '.'));
        Assert.Equal((TextStates.FadingIn, "....."), (label.TextState, Seen()));

        Step(seconds: 0); // its first frame begins the fade anew
        heard = 0;
        Step(seconds: .05f); // 50 characters a second
        Assert.Equal("ab...", Seen());
        Step(seconds: .1f);
        Assert.Equal((TextStates.AllTextShown, "abcde"), (label.TextState, Seen()));
        Assert.Equal(2, heard);
    }

    [Fact]
    public void Effects_start_from_the_layout_and_keep_the_opacity()
    {
        label.SetTextDirectly("abc");
        var text = label.TextMesh;
        var cell = text.Layout.Characters[0].Cell;
        foreach (ref var vertex in text.Vertices) vertex.Color = vertex.Color.WithAlpha(.5f);

        var size = new TextSizeMeshEffect { TextScale = 2, TextColour = new Color(0, 1, 0) };
        for (int i = 0; i < 2; i++) size.ApplyEffect(text, 0, 99);
        Assert.Equal(new Color(0, 1, 0, .5f), text.Vertices[0].Color);
        Assert.Equal(cell.Center.X * 2, (text.Vertices[0].Position.X + text.Vertices[2].Position.X) / 2, 2);
        Assert.Equal(cell.Width * 4, text.Vertices[2].Position.X - text.Vertices[0].Position.X, 2); // the scale squared

        new TextArchTextMeshEffect { TextArchAmount = 1 }.ApplyEffect(text, 0, 1);
        float half = cell.Width / 2;
        Assert.Equal(cell.Bottom - .01f * half * half, text.Vertices[0].Position.Y, 2);
    }

    [Fact]
    public void A_text_that_scrolls_comes_in_again_from_the_right()
    {
        var box = new SceneObject("Box");
        box.Add<UIRect>().SizeDelta = new Vector2(500, 100);
        var target = new SceneObject("Scrolling", box);
        target.Add<UIRect>().SizeDelta = new Vector2(100, 40);
        target.Add<TextLabel>();
        var scrolling = target.Add<UILocLabelTextMesh>();
        scrolling.ScrollSelect[LocManager.CurrentLanguage] = new() { ScrollType = UILocLabelTextMesh.AutoScrollSelectType.ScrollRightToLeft, ScrollSpeed = 600 };
        Author(("texts/a.txt", "long\n  en A text that is rather long"));
        scrolling.Set("long");
        Assert.Equal("Text - Scroll Mask", target.Parent!.Name);

        float far = scrolling.OffscreenScrollSpawnPos;
        float least = 0;
        float most = 0;
        for (int i = 0; i < 200; i++)
        {
            Step();
            least = Math.Min(least, target.LocalPosition.X);
            most = Math.Max(most, target.LocalPosition.X);
        }
        Assert.InRange(least, -far - 11, -far); // a frame moves it by 10
        Assert.Equal(far, most, 1);

        scrolling.SetTextDirectly("short"); // only texts of the tables scroll
        Assert.Equal((box, Vector2.Zero), (target.Parent, target.LocalPosition));
        Assert.Single(box.Children);
    }

    [Fact]
    public void A_missing_text_shows_english_to_players_and_the_reason_to_developers()
    {
        Author(("texts/a.txt", "hello\n  en Hello"));
        LocManager.SetLanguage(LocLanguages.German);
        bool before = LocalisationOverrides.Debug.IsDevelopmentBuild;
        try
        {
            LocalisationOverrides.Debug.IsDevelopmentBuild = false;
            label.Set("hello");
            Assert.Equal("Hello", label.TextMesh.Text);
            LocalisationOverrides.Debug.IsDevelopmentBuild = true;
            label.Refresh();
            Assert.StartsWith("Row 1 does not contain any text for Language [German]", label.TextMesh.Text);
        }
        finally { LocalisationOverrides.Debug.IsDevelopmentBuild = before; }
    }

    [Theory]
    [InlineData("https://lumavale.example/help", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("calc.exe", false)]
    [InlineData("", false)]
    public void Only_web_addresses_are_opened(string address, bool isOpened)
    {
        var opener = new SceneObject("Link").Add<LocalisedURLOpener>();
        opener.SetTextDirectly(address);
        Uri? opened = null;
        App.AddressOpened += uri => opened = uri;
        opener.OpenURL();
        Assert.Equal(isOpened, opened != null);
    }
}
