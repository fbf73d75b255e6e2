using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Tests;

public class TextTests : GameTest
{
    static TextLabel Label(string text, float width = 0, float height = 0, TextStyle? style = null)
    {
        var target = new SceneObject("Label");
        if (width > 0) target.Add<UIRect>().SizeDelta = new Vector2(width, height);
        var label = target.Add<TextLabel>();
        (label.Text, label.Style) = (text, style);
        return label;
    }

    static string Shown(TextLabel label)
    {
        var lines = new List<string>();
        foreach (var character in label.Layout.Characters)
        {
            if (character.Line < 0) continue;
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
        Assert.Equal(name + "!", Shown(Label(TextMarkup.Escape(name) + "<i>!</i>")));
        var plain = Label(name);
        plain.IsRich = false;
        Assert.Equal(name, Shown(plain));
    }
}
