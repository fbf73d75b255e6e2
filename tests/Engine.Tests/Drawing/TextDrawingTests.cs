using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Tests;

/// <summary>A letter L that fills the picture: its foot lies at the lower right, where (1, -2.4) is.</summary>
public class TextDrawingTests : DrawingTest
{
    readonly TextLabel label = new SceneObject("Label").Add<TextLabel>();

    public TextDrawingTests()
    {
        label.Style = new TextStyle { Size = 960, Color = Red, Outline = Blue, OutlineWidth = .05f };
        label.Text = "L";
    }

    [Fact]
    public void Letters_stand_upright_at_their_object() => Assert.Equal("red white", Look((1, -2.4f), (1, 1)));

    [Fact]
    public void A_text_that_fades_does_not_show_its_outline_through_the_letters()
    {
        label.Style!.OutlineWidth = .5f;
        label.Tint = Color.White.WithAlpha(.5f);
        Assert.Matches("^#FF(7.|80)\\1 #(7.|80)\\2FF$", Look((1, -2.4f), (1, 1)));
    }

    [Fact]
    public void Letters_go_where_their_corners_are_put_and_take_their_colours()
    {
        var threeUnitsUp = new Vector2(0, 3 * Picture.PixelsPerUnit);
        foreach (ref var vertex in label.Vertices) vertex = new TextVertex { Position = vertex.Position + threeUnitsUp, Color = Green };
        label.ShowVertices();
        Assert.Equal("white green", Look((1, -2.4f), (1, .6f)));
    }
}
