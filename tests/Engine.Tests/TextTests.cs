/*
 * Checks how labels read tags, break and shrink their text, order their letters and hand out their
 * corners. Label builds the object under test and Shown turns its layout back into a string with a
 * bar between lines, so that most expectations can be written as plain text. Widths are taken from
 * measured labels rather than written as numbers where the font would matter.
 */
using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Tests;

public class TextTests : GameTest
{
    static TextLabel Label(string text, float width = 0, float height = 0, TextStyle? style = null)
    {
        var target = new SceneObject("Label");
        // Without a width the label gets no rectangle and its text no limit, which the tests use
        // to measure the natural width of a text.
        if (width > 0) target.Add<UIRect>().SizeDelta = new Vector2(width, height);
        var label = target.Add<TextLabel>();
        label.Text = text;
        label.Style = style;
        return label;
    }

    static string Shown(TextLabel label)
    {
        var lines = new List<string>();
        foreach (var character in label.Layout.Characters)
        {
            // Skipped characters are missing from the result, so it can be shorter than the text
            // without its tags.
            if (character.Line < 0) continue; // cut off, or a space at a line's end
            while (lines.Count <= character.Line) lines.Add("");
            lines[character.Line] += character.Value;
        }
        return string.Join("|", lines.Select(l => l.Trim()));
    }

    [Theory]
    [InlineData("a <b>bold <color=#F00>red</b></color> word", "a bold red word")]
    [InlineData("3 < 4 and <heart>", "3 < 4 and <heart>")]
    [InlineData("<color=nonsense>x", "<color=nonsense>x")]
    public void Tags_vanish_and_what_is_no_tag_is_shown(string text, string shown) => Assert.Equal(shown, Shown(Label(text)));

    [Fact]
    public void A_name_from_outside_is_shown_as_written()
    {
        const string name = "<b>{0}[1]\\n<size=9>";
        // The tags around the exclamation mark still work, so only the name is protected, not the
        // whole text.
        Assert.Equal(name + "!", Shown(Label(TextMarkup.Escape(name) + "<i>!</i>")));
        var plain = Label(name);
        plain.IsRich = false;
        Assert.Equal(name, Shown(plain));
    }

    /// <summary>The box is as wide as the widest of the expected lines, so that the font doesn't matter.</summary>
    [Theory]
    [InlineData("Match three roses|to win the day")]
    [InlineData("Match three roses.|I shall win the whole day")]
    [InlineData("Match three roses for me.|I shall win today")]
    [InlineData("one||two")]
    [InlineData("Blumen\u00ADlieferungs\u00AD|bestätigung")]
    [InlineData("Donaudampf|schifffahrt")]
    [InlineData("結婚式|の朝、|花屋さ|ん。")]
    [InlineData("꽃집에서|장미가|필요해요")]
    public void Lines_end_where_the_language_allows(string lines)
    {
        // A soft hyphen at a line's end is drawn as a hyphen, which needs room too. It is added
        // for measuring only, as the layout doesn't list it among its characters.
        float width = lines.Split('|').Max(line => Label(line.EndsWith('\u00AD') ? line + "-" : line).Measure().X);
        // What stands between two lines in the label's text; the first letter tells the cases apart.
        string gap = lines[0] switch
        {
            'M' or '꽃' => " ",
            'o' => "\n",
            _ => "",
        };
        var label = Label(lines.Replace("|", gap), width, 400);
        Assert.Equal(lines, Shown(label));
    }

    /// <summary>
    /// The box is one unit wider than the first part, so the rest doesn't fit. A closing mark then
    /// takes the word before it to the next line, while an opening one goes down to the word after
    /// it.
    /// </summary>
    [Theory]
    [InlineData("Où est la bague", " ?", "Où est la|bague ?")]
    [InlineData("Schau mal nach oben", " …", "Schau mal|nach oben …")]
    [InlineData("Il a dit «", " oui", "Il a dit|« oui")]
    public void A_mark_stays_with_its_word_across_a_space(string fits, string rest, string lines) =>
        Assert.Equal(lines, Shown(Label(fits + rest, Label(fits).Measure().X + 1, 400)));

    [Fact]
    public void Lines_are_about_equally_long()
    {
        const string text = "The florist needs twelve roses before the noon";
        // One unit too narrow for a single line. Filling the first line as far as possible would
        // leave one short word for the second.
        var label = Label(text, Label(text).Measure().X - 1, 200);
        Assert.Equal("The florist needs twelve|roses before the noon", Shown(label));

        // A sentence that ends with its line doesn't make that line much longer than the one above.
        const string sentences = "Tilda! We want to marry in Gran’s rose garden. This summer!";
        label = Label(sentences, Label("marry in Gran’s rose garden.").Measure().X + 1, 200);
        Assert.Equal("Tilda! We want to marry|in Gran’s rose garden.|This summer!", Shown(label));
    }

    [Fact]
    public void Text_shrinks_to_fit_and_is_cut_where_it_can_not()
    {
        var label = Label("Hochzeitsvorbereitungen", 400, 60);
        label.MinSize = 20;
        Assert.InRange(label.Layout.Size, 20, 43);
        // At least 380 of 400 shows that the text shrinks no further than it has to.
        Assert.InRange(label.TextBounds.Width, 380, 400);
        Assert.Equal(-1, label.Layout.FirstOverflowing);

        // From here on the text isn't made smaller, so the word is too wide and must be cut.
        label.MinSize = 0;
        label.Overflow = TextOverflow.Ellipsis;
        Assert.InRange(label.TextBounds.Width, 300, 400);
        Assert.StartsWith(Shown(label), label.Text);
        // What is shown is the beginning of the text, so its length is also the index of the first
        // character left out.
        Assert.Equal(Shown(label).Length, label.Layout.FirstOverflowing);

        label.Text = "one two three four five six";
        label.Overflow = TextOverflow.Overflow;
        // Nothing is cut in this mode, but the index still tells where the box is full: 13
        // characters and a space fit, and 14 is the f of "four".
        Assert.Equal("one two three".Length + 1, label.Layout.FirstOverflowing);
    }

    [Fact]
    public void A_running_number_keeps_its_width_where_asked()
    {
        var style = new TextStyle { EqualDigits = true };
        // Both numbers have four digits and a comma, and 1 is narrower than 8 in many fonts.
        Assert.Equal(Label("1,711", 0, 0, style).TextBounds.Width, Label("8,888", 0, 0, style).TextBounds.Width, 3);
    }

    [Fact]
    public void Letters_written_from_right_to_left_run_backwards_on_their_line()
    {
        string Order(bool rightToLeft)
        {
            var label = Label("ab שלום 12");
            label.RightToLeft = rightToLeft;
            // Sorting by the left edge gives the order that a reader sees, from left to right.
            return string.Concat(label.Layout.Characters.ToArray().OrderBy(c => c.Cell.Left).Select(c => c.Value)).Replace(" ", "");
        }
        // The Hebrew word is reversed in the expected strings, because they list the letters from
        // left to right. An editor that reorders such text may show them differently.
        Assert.Equal("abםולש12", Order(false));
        // The runs change places, but the Latin letters and the number keep their own direction.
        Assert.Equal("12םולשab", Order(true));
    }

    [Fact]
    public void Changed_corners_last_until_the_next_layout()
    {
        var label = Label("<color=#FF0000>a</color>b", 200, 100);
        int rebuilt = 0;
        label.Rebuilt += () => rebuilt++;
        var first = label.Vertices;
        var cell = label.Layout.Characters[0].Cell;
        // Corner 0 is the cell's minimum and corner 2, below, its maximum.
        Assert.Equal((cell.Min, new Color(1, 0, 0)), (first[0].Position, first[0].Color));
        Assert.Equal(cell.Max, first[2].Position);
        first[2].Position = new Vector2(900, 0);
        // The corners were changed in place; this call makes the label take them over, bounds
        // included.
        label.ShowVertices();
        Assert.True(label.Bounds.Right > 900);

        label.Text = "ab";
        // The new text brings a new layout, which replaces the moved corner and the red of the
        // tag.
        Assert.True(label.Bounds.Right < 900);
        Assert.Equal(Color.White, label.Vertices[0].Color);
        // The label has been read more often than that, so reading alone doesn't build it again.
        Assert.Equal(2, rebuilt);
    }
}
