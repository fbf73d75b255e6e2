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
        Assert.NotNull(Assets.Load<SceneObject>("broken").Get<DoublePress>()!.Other);
        Assert.EndsWith("broken.xml(1): DoublePress.Other must be filled", Assert.Single(TakeErrors()));
    }

    [Theory]
    [InlineData("""<Rect><Rect Name="A" At="1 2/><Rect Name="B" Size="3 4"/></Rect>""")]
    [InlineData("""<Rect><Rect Name="A" At=1 2"/><Rect Name="B" Size="3 4"/></Rect>""")]
    [InlineData("""<Rect><Rect Name="A"><Rect Name="B" Size="3 4"/></Rect>""")]
    [InlineData("""<Rect><Rect Name="A"></Rcet><Rect Name="B" Size="3 4"/></Rect>""")]
    [InlineData("""<Rect><Rect Name="A"/></Rect><Rect Name="B" Size="3 4"/></Rect>""")]
    [InlineData("""<Rect><Rect Name="A"/<Rect Name="B" Size="3 4"/></Rect>""")]
    [InlineData("<Rect>\n  <Rect Name='A'>\n    <UIRow>\n  </Rect>\n  <Rect Name='B' Size='3 4'/>\n</Rect>")]
    [InlineData("<Rect>\n  <UIRow>\n  <Rect Name='A'/>\n  <Rect Name='B' Size='3 4'/>\n</Rect>")]
    [InlineData("<Rect>\n  <Rect Name='A'>\n    <UIRow/>\n\n  <Rect Name='B' Size='3 4'/>\n</Rect>")]
    [InlineData("""<Rect><Rect Name="A/><Rect Name="B" Size="3 4/></Rect>""")]
    [InlineData("""<Rect><Rect Name="A"/><Rect Name="B" At="1 2 Size="3 4"/></Rect>""")]
    [InlineData("""<Rect><Rect Name="A"/><Rect Name="B"Size="3 4"/></Rect>""")]
    [InlineData("""<Rect><Rect Name="A"/><Rect Name="B" Layer="A & B" Size="3 4"/></Rect>""")]
    [InlineData("<Rect>\n  <Rect Name='A'/>\n    <UIRow/>\n  </Rect>\n  <Rect Name='B' Size='3 4'/>\n</Rect>")]
    [InlineData("<Rect>\n  <Rect Name='A'>\n    <UIRow/>\n  </Rect>\n  </Rect>\n  <Rect Name='B' Size='3 4'/>\n</Rect>")]
    [InlineData("<!-- One ->\n<Rect>\n  <!-- Two -->\n  <Rect Name='A'/>\n  <Rect Name='B' Size='3 4'/>\n</Rect>")]
    [InlineData("<Rect>\n  <!- One -->\n  <Rect Name='A'/>\n  <Rect Name='B' Size='3 4'/>\n</Rect>")]
    [InlineData("<Rect>\n  <!-- One ->\n  <Rect Name='A'/>\n  <!-- Two -->\n  <Rect Name='B' Size='3 4'/>\n</Rect>")]
    [InlineData("""<Rect><Rect Name="A"/><Rect Name="B" Size="3 4"/></Rect> x""")]
    [InlineData("<Rect>\n  <Rect Name='A'/>\n  Rect Name='B' Size=\"3 4\"/>\n</Rect>")]
    [InlineData("  <UIRow/>\n<Rect>\n  <Rect Name='A'/>\n  <Rect Name='B' Size='3 4'/>\n</Rect>")]
    [InlineData("""<Rect Layer="x><Rect Name="A"/><Rect Name="B" Size="3 4"/></Rect>""")]
    public void A_template_that_is_not_well_formed_loses_no_more_than_a_field(string text)
    {
        Author(("broken", text));
        var template = Assets.Load<SceneObject>("broken");
        Assert.NotNull(template.Find("A"));
        Assert.Equal(new Vector2(3, 4), (text.Contains('\n') ? template.Find("B") : template.FindDeep("B"))!.Rect!.SizeDelta);
        Assert.Contains("broken.xml(", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Names_in_a_template_are_taken_for_those_that_were_probably_meant()
    {
        Author(("broken", """
            <Object Name="Screen">
              <Pres Labl="#Title" OnPress="#Screen.Cuont; #Lables/Titel.Say(hello)"/>
              <Object Name="Labels"><Object Name="Title"><Label Text="OK"/></Object><Object Name="Title2"/></Object>
            </Object>
            """));
        var press = Assets.Load<SceneObject>("broken").Instantiate().Get<Press>()!;
        press.OnPress.Invoke();
        Assert.Equal((1, "hello"), (press.Pressed, press.Label.Text));
        Assert.Equal(["Press", "Label", "Count", "Labels", "Title"], TakeErrors().Select(error => error[(error.LastIndexOf(", but", StringComparison.Ordinal) + 6)..].Trim('"')));
    }

    [Fact]
    public void Others_use_what_is_left_of_a_template_and_stand_ins_for_the_rest()
    {
        const string Cut = """<Rect Name="Button" Size="200 80"><Press Label="#Text" OnPress="#.Count"/><Rect Name="Text"><Rect Na""";
        Author(
            ("button", Cut),
            ("needed", Cut.Replace("<Rect Name=\"Button\"", "<Rect Needed=\"DoublePress\"")),
            ("screen", """
                <Rect>
                  <Use Template="button" Name="Yes"><In Path="Lid/Knob"><Label Text="Up"/></In></Use>
                  <Use Template="gone" Name="No"/>
                  <Rect Name="All"><DoublePress Label="#Yes/Lid/Knob" Other="#Yes/Lid/Handle"/></Rect>
                </Rect>
                """));
        var screen = Assets.Load<SceneObject>("screen").Instantiate();
        var (yes, all) = (screen.Find("Yes")!, screen.Find("All")!.Get<DoublePress>()!);
        yes.Get<Press>()!.OnPress.Invoke();
        yes.Get<Press>()!.Label.Say("OK");
        all.Other.Say(3);
        Assert.Equal((new Vector2(200, 80), 1, "Up"), (yes.Rect!.Size, yes.Get<Press>()!.Pressed, all.Label.Text));
        Assert.Equal(default, all.Other.Object.LocalScale);
        Assert.NotNull(screen.Find("No"));
        Assert.NotNull(Assets.WhyCut(Assets.Load<SceneObject>("button")));
        Assert.Null(Assets.WhyCut(Assets.Load<SceneObject>("needed")));
        Assert.NotNull(Assets.Load<SceneObject>("needed").Get<DoublePress>());
        Assert.Collection(TakeErrors(), e => Assert.Contains("button.xml(1): ", e), e => Assert.Contains("screen.xml(3): gone: ", e), e => Assert.Contains("needed.xml(1): ", e));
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
    [InlineData("""<Object><Label Text="a" Colour="red"/></Object>""", "(1): Label has no field \"Colour\"")]
    [InlineData("""<Object><Label Text="a" tint="red"/></Object>""", "(1): Label has no field \"tint\", but \"Tint\"")]
    [InlineData("""<Object><Label Text="a" Tint="reddish"/></Object>""", "(1): Tint: \"reddish\" is no colour")]
    [InlineData("""<Object><Label Text="a" Lines="0"/></Object>""", "(1): Lines: At least one")]
    [InlineData("""<Object><Press Label=""/></Object>""", "(1): Label: It must be filled")]
    [InlineData("""<Object><Press Label="#" Kind=""/></Object>""", "(1): Kind: It must be filled")]
    [InlineData("""<Object><Press OnPress="#Nobody.Close" Label="#"/></Object>""", "(1): OnPress: There is no object \"Nobody\" in this file")]
    [InlineData("""<Object><Press OnPress="Nobody.Close" Label="#"/></Object>""", "(1): OnPress: \"Nobody\" is no object: its name follows a \"#\"")]
    [InlineData("""<Object Name="Box"><In Path="Lid" Active="false"/></Object>""", "(1): Path: Box has no child \"Lid\"")]
    [InlineData("""<Object Name="Box"><In Paht="Lid" Active="false"/></Object>""", "(1): Path is missing")]
    [InlineData("""<Object><Use Template="gone"/></Object>""", "(1): gone: There is no such template")]
    [InlineData("""<Use Template="broken"/>""", "(1): broken: It contains itself")]
    [InlineData("<Object><Nonsense/></Object>", "(1): There is no component \"Nonsense\"")]
    [InlineData("<Object><Label/></Object>", "(1): Label.Text must be filled")]
    [InlineData("""<Kind Moods="Happy|6"/>""", "(1): Moods: \"Happy|6\" is none of None, Happy, Sad")]
    [InlineData("""<Kind Next="kinds/missing"/>""", "(1): Next: kinds/missing: There is no such Kind")]
    [InlineData("""<Kind><Steps><Wait Seconds="1,5"/></Steps></Kind>""", "(1): Seconds: \"1,5\" is no whole number")]
    [InlineData("""<Rect Size="516152"/>""", "(1): Size: Two numbers are wanted")]
    [InlineData("""<Rect Pivot=",5 1"/>""", "(1): Pivot: There is no \",5\", but \".5\"")]
    [InlineData("""<bject Name="Box"/>""", "(1): There is no asset \"bject\", but \"Object\"")]
    [InlineData("""<Kind Weights="NaN"/>""", "(1): Weights: \"NaN\" is no number")]
    public void A_wrong_value_is_reported_with_its_place_and_keeps_the_default(string text, string problem)
    {
        Author(("broken", text));
        Assets.Load<EngineObject>("broken");
        Assert.Contains(TakeErrors(), e => e.Contains("broken.xml" + problem));
    }

    /// <summary>Nobody gets something for nothing by a slip, nor nothing for something.</summary>
    [Theory]
    [InlineData("", "Prize.Amount must be filled")]
    [InlineData("Amount='0'", "Amount: 0 is less than 1")]
    [InlineData("Amount='1,200'", "Amount: \"1,200\" is no whole number")]
    [InlineData("Amount='7' Place='3rd'", "Place: \"3rd\" is no whole number")]
    public void A_row_without_a_number_that_it_needs_is_left_out_and_told_once(string numbers, string problem)
    {
        Author(("kind", $"<Kind Weights='1, 2'><Prizes><Prize Place='0' Amount='5'/><Prize{(numbers.Contains("Place") ? "" : " Place='2'")} {numbers}/></Prizes></Kind>"));
        Assert.Equal([5], Assets.Load<Kind>("kind").Prizes.Select(prize => prize.Amount));
        Assert.EndsWith("kind.xml(1): " + problem, Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Data_is_read_as_it_was_probably_meant()
    {
        Author(("kind", """
            <Kind Weights=1" Mods="Hapy">
              <Prizes>
                <Prize Place="2" Amount="5">
                <Prize Place="0" Amount="7/>
              </Prizes
            </Kind>
            """));
        var kind = Assets.Load<Kind>("kind");
        Assert.Equal((1, Mood.Happy, 5, 7), (kind.Weights.Single(), kind.Moods, kind.Prizes[0].Amount, kind.Prizes[1].Amount));
        Assert.Equal(["Weights: A quote is missing", "Kind has no field \"Mods\", but \"Moods\"", "Mods: There is no \"Hapy\", but \"Happy\""], TakeErrors().Select(error => error[(error.IndexOf("(1): ", StringComparison.Ordinal) + 5)..]));
    }

    [Fact]
    public void Settings_that_can_not_be_read_are_told_once_and_have_their_defaults()
    {
        Author(("settings", "<Kind Weights='1'><Prizes><Prize Place='1'"));
        Assert.Empty(Assets.LoadOrDefault<Kind>("settings").Weights);
        Assert.Same(Assets.LoadOrDefault<Kind>("settings"), Assets.Load<Kind>("settings"));
        Assert.Contains("settings.xml(1): ", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_list_lacks_only_what_can_not_be_used_and_keeps_its_own_when_that_is_all()
    {
        Author(("part", """<Kind Weights="1, x, 0, 2" Ranks="3, 0, 1"/>"""), ("none", """<Kind Ranks="3 2"/>"""));
        Assert.Equal([1f, 0, 2], Assets.Load<Kind>("part").Weights);
        Assert.Equal([3, 1], Assets.Load<Kind>("part").Ranks);
        Assert.Equal([9], Assets.Load<Kind>("none").Ranks);
        Assert.Equal(3, TakeErrors().Count());
    }

    [Fact]
    public void A_file_without_a_root_is_refused()
    {
        Author(("broken", "<Object"));
        Assert.Contains("broken.xml(1)", Assert.Throws<ContentException>(() => Assets.Load<EngineObject>("broken")).Message);
    }

    public sealed class Label : Component
    {
        public required string Text { get; set; }
        public Color Tint = Color.White;
        public int Lines { get; set => field = value > 0 ? value : throw new ArgumentException("At least one"); } = 1;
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
        public Kind Kind = new();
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
        public List<Prize> Prizes = [];
        [AtLeast(1)] public int[] Ranks = [9];

        public sealed class Prize
        {
            public required int Place;
            [AtLeast(1)] public int Amount;
        }

        public abstract class Step;
        public sealed class Walk : Step { public int Distance; }
        public sealed class Wait : Step { public int Seconds; }
    }
}
