using System.Text.RegularExpressions;
using Lumavale.Outside.Embedded;
using Lumavale.Services;
using Lumavale.Tests;

namespace Lumavale.Localisation;

/// <summary>The texts of the game itself.</summary>
public class TextContentTests : GameTest
{
    readonly LocManager.LanguageStrings[] rows;

    public TextContentTests()
    {
        ContentFolders.Open();
        new SceneObject("Texts").Add<LocManager>();
        rows = LocManager.AllLanguageStrings[0][1..]; // without the header
        TakeErrors(); // what can't be read is named by ContentTests
    }

    /// <summary>Languages that players can't choose have the English texts.</summary>
    IEnumerable<(string English, LocLanguages Language, string Text)> All() =>
        from row in rows from language in LocManager.AllLocLanguages select (row.Get(LocLanguages.English)!, language, row.Get(language) ?? "");

    [Fact]
    public void Every_text_is_written_in_every_language_that_a_player_can_choose() =>
        AssertNone(All().Where(cell => string.IsNullOrWhiteSpace(cell.Text)).Select(cell => $"{cell.English} ({cell.Language})"));

    [Fact]
    public void Every_text_that_the_code_names_exists()
    {
        var named = TextsInCode.Of(typeof(LocID).Assembly).ToArray();
        Assert.Contains(named, text => text.Id == "Countdown_Days");
        Assert.Equal([], named.Where(text => !LocManager.HasText(text.Id)));
        var products = Assets.LoadAll<TitleContent>("backend/title").SelectMany(file => file.Catalogue).Where(entry => entry.Cents > 0);
        Assert.Equal([], products.Where(product => !LocManager.HasText(StoreService.NameOf(product.Id))).Select(product => "Product_" + product.Id));
    }

    [Fact]
    public void Every_text_that_content_names_exists()
    {
        // The items of a list aren't named after their class.
        var textMembers = TypeTable.All(typeof(object)).SelectMany(TypeTable.Members).Where(HoldsText).Select(member => member.Name).ToHashSet();
        var named = from authored in AuthoredFields()
                    let field = authored.Field
                    let filled = TypeTable.Named(field.Parent!.Name.LocalName).Select(owner => TypeTable.FindMember(owner, field.Name.LocalName)).OfType<Member>().ToArray()
                    where filled.Length > 0 ? filled.Any(HoldsText) : textMembers.Contains(field.Name.LocalName)
                    from id in field.Value.Split(',', StringSplitOptions.TrimEntries)
                    where !id.StartsWith('#') // an object of the file
                    select (authored.Place, Id: id);
        Assert.Contains(named, text => text.Id == "TapToSkip");
        AssertNone(named.Where(text => !LocManager.HasText(text.Id)).Select(text => text.Place));

        static bool HoldsText(Member member) => (TextValue.ElementType(member.Type) ?? member.Type) == typeof(LocID);
    }

    [Theory]
    [InlineData(LocLanguages.English, "1,250,000")]
    [InlineData(LocLanguages.German, "1.250.000")]
    [InlineData(LocLanguages.French, "1\u00A0250\u00A0000")]
    public void A_number_on_a_label_follows_the_language(LocLanguages language, string expected)
    {
        var label = Assets.Load<SceneObject>("ui/currency").Instantiate().GetBelow<UILocLabelTextMesh>()!;
        label.SetNumber(1_250_000);
        LocManager.SetLanguage(language);
        Assert.Equal(expected, label.TextMesh.Text);
    }

    [Fact]
    public void Translations_have_the_same_places_and_marks_as_the_english_text()
    {
        static string Marks(string text) => string.Join(" ", Regex.Matches(text, @"\[\d+\]|\{[^}]*\}|<[^>]*>").Select(m => m.Value).Order());
        AssertNone(All().Where(cell => Marks(cell.Text) != Marks(cell.English)).Select(cell => $"{cell.English} ({cell.Language}): {cell.Text}"));
    }

    /// <summary>A sign that the game's typeface lacks would come from another one, in the middle of a word.</summary>
    [Fact]
    public void Texts_keep_to_the_typeface()
    {
        if (!Assets.Keys<Font>("").Contains("fredoka")) return; // it could not be fetched on this machine
        var font = Assets.Load<Font>("fredoka");
        var missing = All().SelectMany(cell => cell.Text).Distinct().Where(c => c != '\n' && !font.Has(c));
        Assert.Equal("", string.Concat(missing));
    }

    [Fact]
    public void A_space_is_as_wide_before_a_v_as_before_an_h()
    {
        static float Gap(string letter) => Width("Tilda! " + letter) - Width("Tilda!") - Width(letter);

        static float Width(string text)
        {
            var label = new SceneObject("Label").Add<TextLabel>();
            label.Style = Assets.Load<TextStyle>("styles/body");
            label.Text = text;
            return label.TextBounds.Width;
        }
        Assert.Equal(Gap("H"), Gap("V"), 3);
    }
}
