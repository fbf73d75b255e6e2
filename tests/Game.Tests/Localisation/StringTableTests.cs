using Lumavale.Tests;
using static Lumavale.Localisation.LocLanguages;
using static Lumavale.Localisation.LocManager;

namespace Lumavale.Localisation;

public class StringTableTests : GameTest
{
    const string Header = "Id\tEnglish\tBrazilian_Portuguese\tChinese_Simplified\tChinese_Traditional\tFRENCH\tGerman\tItalian\tJapanese\tKorean\tSpanish";

    public StringTableTests() => new SceneObject("Texts").Add<LocManager>();

    static void Load(params string[] tables) => RuntimeInitialise([.. tables.Select(text => new StringTable("Loc_Strings", text))]);

    static string Row(string id, string english, string french = "") => $"{id}\t{english}\t\t\t\t{french}\t\t\t\t\t";

    static (LocStatus Status, string Text) Find(LocStruct text, LocLanguages language = English) =>
        (TryGetTextViaLocHashID(text, language, out string found), found);

    [Theory]
    [InlineData("", 371857150)]
    [InlineData("a", 372029373)]
    [InlineData("abc", 1099313834)]
    [InlineData("abc\0def", 1099313834)]
    public void An_id_has_the_hash_that_code_and_data_know(string id, int hash) => Assert.Equal(hash, new LocID(id).locId);

    [Fact]
    public void Any_words_make_an_id_that_begins_with_no_digit() => Assert.Equal(new LocID("_Lives_left_"), GetLocIdWithIdAsString("2 Lives left!"));

    [Fact]
    public void Rows_are_counted_without_blank_lines_and_the_later_of_two_wins()
    {
        Load($"{Header}\r\n{Row("a", "A\\nB", "Fa")}\r\n\r\n \t \n{Row("b", "old")}\n{Row("b", "new")}");
        Assert.Equal((LocStatus.Success, "A\nB"), Find("a"));
        Assert.Equal((LocStatus.Success, "Fa"), Find("a", French));
        Assert.Equal((LocStatus.Success, "new"), Find("b"));
        Assert.Equal((LocStatus.Success, ""), Find(0));
        Assert.Equal(LocStatus.NoTextFoundForLanguage, Find("b", French).Status);
        Assert.Equal(LocStatus.BadLocHashId, Find("missing").Status);
    }

    [Fact]
    public void A_table_with_fewer_languages_shows_english_for_the_others()
    {
        Load("Id\tanything\tspanish\na\tHello\tHola");
        Assert.Equal(8, TakeErrors().Length);
        Assert.Equal(("Hola", "Hello"), (Find("a", Spanish).Text, Find("a", German).Text));

        Load($"{Header}\na\tonly one");
        Assert.Equal("Error parsing 'Loc_Strings.csv' line 1: Incorrect number of columns (has 1, expected 10)\na\tonly one", Assert.Single(TakeErrors()));
    }

    /// <summary>The built-in index must not be asked for the rows of another table.</summary>
    [Fact]
    public void A_newer_table_never_shows_the_text_of_another_row()
    {
        Author(("texts/all.txt", "one\n  en One\ntwo\n  en Two"));
        Assert.Equal("Two", Find("two").Text);
        Load($"{Header}\n{Row("three", "Three")}\n{Row("one", "One")}\n{Row("four", "Four")}");
        Assert.Equal("One", Find("one").Text);
        Assert.Equal(LocStatus.BadLocHashId, Find("two").Status);
    }

    [Fact]
    public void Authored_texts_are_joined_and_doubles_reported()
    {
        Author(
            ("texts/b/shop.txt", "Buy // on a price\n  en Buy\n  fr Acheter\n\nhello\n  en Hello again"),
            ("texts/a.txt", "hello\n  en Hello\nNumbered #2309168591\n  en Numbered\n  xx What"));
        Assert.Equal(("Buy", "Acheter", "Numbered"), (Find("Buy").Text, Find("Buy", French).Text, Find(2309168591).Text));
        Assert.Equal("Numbered", Find("Numbered", Japanese).Text);
        string[] errors = TakeErrors();
        Assert.Contains(errors, e => e.EndsWith("a.txt(5): \"xx\" is no language"));
        Assert.Contains(errors, e => e.Contains("shop.txt(5): The text \"hello\" stands in ") && e.EndsWith("a.txt(1) already"));
    }

    [Theory]
    [InlineData("You have [0] lives", "You have 3 lives", "3")]
    [InlineData("You have [0] lives", "You have [0] lives", "")]
    [InlineData("[0], [0], [10]", "x, x, [10]", "x", "y")]
    [InlineData("([0])", "(a x)", "a [1]", "x")]
    public void Substitutions_fill_their_places(string text, string expected, params string[] substitutions) =>
        Assert.Equal(expected, AppendSubstringToString(text, [.. substitutions.Select(s => new LocSubstring(s))]));

    [Fact]
    public void Texts_hold_other_texts_and_marked_words()
    {
        Load($"{Header}\n{Row("win", "[0] wins {0}Gold{/}")}\n{Row("pair", "[0] & Ann")}\n{Row("name", "Bob")}");
        var pair = new LocSubstring();
        pair.Set("pair", new LocSubstring((LocID)"name"));
        Assert.Equal("Bob & Ann wins {0}Gold{/}", Find(new LocStruct("win", [pair])).Text);
        Assert.Equal("Bob & Ann wins <color=#FFD700FF>Gold</color>", Find(new LocStruct("win", [pair], [new Color(1, .84f, 0)])).Text);
        Assert.Equal(new LocSubstring("Bob"), new LocSubstring((LocID)"name"));
    }

    [Fact]
    public void A_players_name_is_never_read_as_markup()
    {
        const string name = "<b>{0}[1]{c}";
        Load($"{Header}\n{Row("beat", "{0}[0]{/} beat [1]")}");
        var label = new SceneObject("Label").Add<TextLabel>();
        label.Text = Find(new LocStruct("beat", [LocSubstring.AsWritten(name), "you"], [Color.White])).Text;
        Assert.Equal(name + " beat you", string.Concat(label.Layout.Characters.ToArray().Select(c => c.Value)));
    }
}
