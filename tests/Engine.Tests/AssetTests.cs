using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Tests;

public class AssetTests : GameTest
{
    [Fact]
    public void Templates_are_built_from_templates_and_copies_refer_to_themselves()
    {
        Author(
            ("ui/button", """<Rect Name="Button" Size="200 80"><Press Label="#Label" OnPress="#Button.Count; #Label.Say(hello)"/><Rect Name="Label"><Label Text="OK" Tint="#F008"/></Rect></Rect>"""),
            ("ui/card", """
                <Rect Name="Card">
                  <Use Template="ui/button" Name="Yes" At="0 -40">
                    <In Path="Label"><Label Text="Yes"/></In>
                  </Use>
                </Rect>
                """));

        var a = Assets.Load<SceneObject>("ui/card").Instantiate();
        var b = a.Instantiate();
        var press = b.GetBelow<Press>()!;
        press.OnPress.Invoke();

        Assert.Equal("Card(Clone)(Clone)", b.Name);
        Assert.Equal(new Vector2(0, -40), press.Object.Rect!.AnchoredPosition);
        Assert.Equal(new Vector2(200, 80), press.Object.Rect.SizeDelta);
        Assert.Same(b.Child(0).Child(0).Get<Label>(), press.Label);
        Assert.Equal((1, "hello"), (press.Pressed, press.Label.Text));
        Assert.Equal((0, "Yes"), (a.GetBelow<Press>()!.Pressed, a.GetBelow<Label>()!.Text));
    }

    [Fact]
    public void A_derived_class_takes_the_place_of_the_template_s_own()
    {
        Author(
            ("general", """<Object Name="Screen"><Press Label="#Label" OnPress="#Screen.Count"/><Object Name="Label"><Label Text="OK"/></Object></Object>"""),
            ("special", """<Use Template="general"><DoublePress Other="#Label"/></Use>"""),
            ("broken", """<Use Template="general"><DoublePress/></Use>"""));
        var screen = Assets.Load<SceneObject>("special").Instantiate();
        var press = (DoublePress)Assert.Single(screen.Components);
        press.OnPress.Invoke();
        Assert.Equal(("OK", 2), (press.Label.Text, press.Pressed));
        Assert.Contains("DoublePress.Other must be filled", Assert.Throws<ContentException>(() => Assets.Load<SceneObject>("broken")).Message);
    }

    [Fact]
    public void Data_holds_lists_of_mixed_classes_maps_and_references()
    {
        Author(
            ("kinds/rose", """<Kind Weights="1, 2.5" Moods="Sad|Happy" Next="kinds/all"/>"""),
            ("kinds/all", """
                <Kind Next="kinds/rose">
                  <Steps><Walk Distance="3"/><Wait Seconds="1"/></Steps>
                  <Prices><Item Key="coin" Value="5"/><Item Key="star" Value="7"/></Prices>
                  <Home Distance="9"/>
                </Kind>
                """));

        var kind = Assets.Load<Kind>("kinds/all");
        Assert.Same(Assets.Load<Kind>("kinds/rose"), kind.Next);
        Assert.Same(kind, kind.Next!.Next);
        Assert.Equal([1f, 2.5f], kind.Next!.Weights);
        Assert.Equal(Mood.Sad | Mood.Happy, kind.Next.Moods);
        Assert.Equal([3, 1], kind.Steps.Select(s => s is Kind.Walk w ? w.Distance : ((Kind.Wait)s).Seconds));
        Assert.Equal(7, kind.Prices["star"]);
        Assert.Equal(9, kind.Home.Distance);

        var copy = kind.Copy<Kind>();
        ((Kind.Walk)copy.Steps[0]).Distance = 4;
        Assert.Equal(3, ((Kind.Walk)kind.Steps[0]).Distance);
        Assert.Same(kind.Next, copy.Next);
    }

    [Theory]
    [InlineData("<Object>", "(1): ")]
    [InlineData("""<bject Name="Box"/>""", "(1): There is no asset class \"bject\"")]
    [InlineData("<Object><Nonsense/></Object>", "(1): There is no component \"Nonsense\"")]
    [InlineData("<Object><Label/></Object>", "(1): Label.Text must be filled")]
    [InlineData("""<Object><Label Text="a" Colour="red"/></Object>""", "(1): Label has no field \"Colour\"")]
    [InlineData("""<Object><Label Text="a" tint="red"/></Object>""", "(1): Label has no field \"tint\", but \"Tint\"")]
    [InlineData("""<Object><Label Text="a" Tint="reddish"/></Object>""", "(1): Tint: \"reddish\" is no colour")]
    [InlineData("""<Object><Press OnPress="#Nobody.Close" Label="#"/></Object>""", "(1): OnPress: There is no object \"Nobody\" in this file")]
    [InlineData("""<Object Name="Box"><In Path="Lid" Active="false"/></Object>""", "(1): Box has no child \"Lid\"")]
    [InlineData("""<Object><Use Template="gone"/></Object>""", "(1): Use: gone: There is no such SceneObject")]
    [InlineData("""<Use Template="broken"/>""", "(1): Use: broken: It contains itself")]
    [InlineData("""<Kind Next="kinds/missing"/>""", "(1): Next: kinds/missing: There is no such Kind")]
    [InlineData("""<Kind Moods="Happy|6"/>""", "(1): Moods: \"Happy|6\" is none of None, Happy, Sad")]
    [InlineData("""<Kind Weights="1,5 2"/>""", "(1): Weights: \"5 2\" is no number")]
    public void A_file_with_a_slip_is_refused_with_its_line(string text, string problem)
    {
        Author(("broken", text));
        Assert.Contains("broken.xml" + problem, Assert.Throws<ContentException>(() => Assets.Load<EngineObject>("broken")).Message);
    }

    [Fact]
    public void All_slips_are_told_at_once_and_what_was_read_for_a_refused_file_is_read_anew()
    {
        Author(
            ("first", """<Kind Next="second" Weights="x" Moods="Cross"><Prices><Item Key="a">5 <Old Count="2"/></Item></Prices></Kind>"""),
            ("second", """<Kind Next="first"/>"""));
        Assert.Equal(3, Assert.Throws<ContentException>(() => Assets.Load<Kind>("first")).Message.Split('\n').Length);
        Assert.Throws<ContentException>(() => Assets.Load<Kind>("second"));
    }

    public sealed class Label : Component
    {
        public required string Text { get; set; }
        public Color Tint = Color.White;
        public void Say(int times) => Text = new string('!', times);
        public void Say(string text) => Text = text;
    }

    public sealed class DoublePress : Press
    {
        public required Label Other;
        public override void Count() => Pressed += 2;
    }

    public class Press : Component
    {
        public required Label Label;
        public EventList OnPress = new();
        [NotAuthored]
        public int Pressed;
        public virtual void Count() => Pressed++;
    }

    [Flags]
    public enum Mood { None, Happy = 1, Sad = 2 }

    public sealed class Kind : Asset
    {
        public Kind? Next;
        public float[] Weights = [];
        public Mood Moods;
        public List<Step> Steps = [];
        public Dictionary<string, int> Prices = [];
        public Walk Home = new();

        public abstract class Step;
        public sealed class Walk : Step { public int Distance; }
        public sealed class Wait : Step { public int Seconds; }
    }
}
