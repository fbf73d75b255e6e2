using Lumavale.Engine;

namespace Lumavale.Tests;

public class CurveTests
{
    [Theory]
    [InlineData("0 1", .5f, .5f)]
    [InlineData("0 1", -3, 0)]
    [InlineData("0 1", 7, 1)]
    [InlineData("quick 0 1", .5f, .75f)]
    [InlineData("linear 0:0 2:10", .5f, 2.5f)]
    [InlineData("steps 1 2 3", .49f, 1)]
    [InlineData("steps 1 2 3", .5f, 2)]
    [InlineData("0 1.2 1", .5f, 1.2f)]
    [InlineData("0:0/0 1:1/3", .5f, .125f)]
    [InlineData("linear repeat 0 1", 2.25f, .25f)]
    [InlineData("linear back-and-forth 0 1", 1.25f, .75f)]
    [InlineData("linear back-and-forth 0 1", -.25f, .25f)]
    [InlineData("3", 8, 3)]
    [InlineData("", 8, 0)]
    public void A_curve_passes_its_keys_and_holds_its_ends(string text, float time, float value) =>
        Assert.Equal(value, Curve.Parse(text).Evaluate(time), 4);

    [Fact]
    public void A_smooth_curve_never_shoots_past_its_keys()
    {
        var curve = Curve.Parse("0:0 .1:.9 .9:1 1:0");
        for (float t = 0; t <= 1; t += .01f) Assert.InRange(curve.Evaluate(t), 0, 1);
    }

    [Theory]
    [InlineData("0 1 x")]
    [InlineData("wavy 0 1")]
    [InlineData("1:0 0:1")]
    public void A_wrong_curve_is_refused(string text) => Assert.Throws<FormatException>(() => Curve.Parse(text));

    [Fact]
    public void Every_easing_leads_from_0_to_1()
    {
        foreach (var ease in Enum.GetValues<Ease>().Except([Ease.AnimationCurve, Ease.Custom]))
        {
            // The exponential curves come close only.
            Assert.True(MathF.Abs(EaseFunc.Evaluate(ease, 0)) < .001f, $"{ease} starts at {EaseFunc.Evaluate(ease, 0)}");
            Assert.True(MathF.Abs(EaseFunc.Evaluate(ease, 1) - 1) < .001f, $"{ease} ends at {EaseFunc.Evaluate(ease, 1)}");
            if (ease.ToString().StartsWith("InOut")) Assert.Equal(.5f, EaseFunc.Evaluate(ease, .5f), 3);
        }
        Assert.Equal(MathF.Pow(2, -10), EaseFunc.InExpo(0));
        Assert.Equal(0, EaseFunc.Snap(.5f));
        Assert.Throws<InvalidOperationException>(() => EaseFunc.Evaluate((Ease)33, 0));
    }

    [Fact]
    public void A_gradient_blends_neighbours()
    {
        var gradient = Gradient.Parse("0: #F00, .5: #00F, 1: #00F0");
        Assert.Equal(new Color(.5f, 0, .5f), gradient.Evaluate(.25f));
        Assert.Equal(.5f, gradient.Evaluate(.75f).A, 4);
        Assert.Equal(new Color(1, 0, 0), gradient.Evaluate(-1));
        Assert.Throws<FormatException>(() => Gradient.Parse("0: #F00, .9: #00F, .5: #00F0"));
    }
}
