using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Tests;

public class AnimatorTests : GameTest
{
    static readonly (string, string)[] motions =
    [
        ("motions/lean", """<Motion Length="1" Turn="linear 0 10 0"/>"""),
        ("motions/slide", """<Motion Length="1" Move="linear 0 1" By="2 0"/>"""),
        ("motions/grow", """<Motion Length="1" Scale="linear 0 1"/>"""),
        ("motions/fade-out", """<Motion Length="1" Opacity="linear 1 0"/>"""),
        ("motions/appear", """<Motion Length="0" IsEntrance="true"/>"""),
    ];

    SceneObject Make(string states, string attributes = "")
    {
        Author([.. motions, ("box", $"""
            <Object Name="Box">
              <Puppet/>
              <Animator {attributes}>{states}</Animator>
              <Object Name="Lid"/>
            </Object>
            """)]);
        return Assets.Load<SceneObject>("box").Instantiate();
    }

    static string StateOf(SceneObject box) => box.Get<Animator>()!.CurrentState!.Name;

    [Fact]
    public void A_condition_begins_its_state_once_each_time_it_comes_to_hold()
    {
        var box = Make("""
            <State Name="Idle"/>
            <State Name="Open" When="Opened, Health >= 2" Length=".5" Then="Stands"/>
            <State Name="Stands"/>
            <State Name="Close" When="!Opened" Length=".5" Then="Idle"/>
            """);
        var animator = box.Get<Animator>()!;
        Step(2, .25f);
        Assert.Equal("Idle", StateOf(box)); // that it is not open is no news
        animator.SetBool("Opened", true);
        Step(1, .25f);
        Assert.Equal("Idle", StateOf(box));
        animator.SetInteger("Health", 3);
        Assert.Equal("Open", animator.NextState!.Name);
        Step(1, .25f);
        Assert.Equal("Open", StateOf(box));
        Step(5, .25f);
        Assert.Equal("Stands", StateOf(box));
        animator.SetBool("Opened", false);
        Step(1, .25f);
        Assert.Equal("Close", StateOf(box));
        Step(5, .25f);
        Assert.Equal("Idle", StateOf(box));
    }

    [Fact]
    public void A_trigger_stays_pending_until_a_state_takes_it_up()
    {
        var box = Make("""
            <State Name="Idle"/>
            <State Name="Hit" When="Hit" Length="1" PlaysOut="true" Then="Idle"/>
            """);
        var animator = box.Get<Animator>()!;
        int hit = Animator.Hash("Hit");
        animator.SetTrigger(hit);
        Step(2, .25f);
        Assert.Equal(("Hit", false, .25f), (StateOf(box), animator.IsPending(hit), animator.NormalizedTime));
        animator.SetTrigger(hit);
        Step(2, .25f);
        Assert.Equal((true, .75f), (animator.IsPending(hit), animator.NormalizedTime));
        Step(2, .25f);
        Assert.Equal(("Hit", false, 0f), (StateOf(box), animator.IsPending(hit), animator.NormalizedTime));
    }

    [Fact]
    public void Whoever_waits_for_the_end_of_a_state_sees_it()
    {
        var box = Make("""<State Name="Hit" Length=".5" Then="Idle"/><State Name="Idle"/>""");
        var animator = box.Get<Animator>()!;
        var seen = Wait.Until(() => animator.StateHash == Animator.Hash("Hit") && animator.NormalizedTime >= 1).AsTask();
        Step(10);
        Assert.False(seen.IsCompleted);
        StepUntil(seen, 40);
        Step(2);
        Assert.Equal(("Idle", 1f, false), (StateOf(box), animator.NormalizedTime, animator.IsPlaying));
    }

    [Fact]
    public void Motions_join_and_what_they_leave_stays_until_an_entrance()
    {
        var box = Make("""
            <State Name="Idle"/>
            <State Name="Go" When="Go" Then="Idle"><Slide On="#Lid"/><Lean On="#Lid" At=".5" For=".5" Amount="2"/><FadeOut On="#Lid" At="1"/></State>
            <State Name="Back" When="Back"><Grow On="#Lid" At="1"/></State>
            <State Name="Reset" When="Reset"><Appear On="#Lid"/></State>
            """);
        var lid = box.Find("Lid")!;
        lid.LocalPosition = new Vector2(5, 0);
        box.Get<Animator>()!.SetTrigger("Go");
        Step(4, .25f);
        Assert.Equal((6.5f, 20f), (lid.LocalPosition.X, lid.LocalRotation));
        lid.LocalPosition += new Vector2(10, 0); // the game moves it meanwhile, so its rest is now at 16.5
        Step(7, .25f);
        Assert.Equal("Idle", StateOf(box));
        Assert.Equal((18.5f, 0f, 0f), (lid.LocalPosition.X, lid.LocalRotation, lid.Get<UIGroup>()!.Opacity));
        box.Get<Animator>()!.SetTrigger("Back"); // growing is an entrance, and its start shows at once
        Step(1, .25f);
        Assert.Equal((16.5f, 0f, 1f), (lid.LocalPosition.X, lid.LocalScale.X, lid.Get<UIGroup>()!.Opacity));
        Step(6, .25f);
        Assert.Equal(.5f, lid.LocalScale.X);
        box.Get<Animator>()!.SetTrigger("Reset");
        Step(2, .25f);
        Assert.Equal((16.5f, 1f), (lid.LocalPosition.X, lid.LocalScale.X));
    }

    [Fact]
    public void Steps_set_fields_and_parameters_and_call_methods_on_the_way()
    {
        var box = Make("""
            <State Name="Idle"/>
            <State Name="Open" When="Open" Then="Idle">
              <Set Field="Word" To="open" At=".25"/>
              <Set Field="Puppet.Number" To="8" For="1"/>
              <Set Parameter="Brow" Along="steps 1 2 3" For="1"/>
              <Call Do="#.Note(half); #Box.Count" At=".5"/>
            </State>
            """);
        var probe = box.Get<Puppet>()!;
        var animator = box.Get<Animator>()!;
        animator.SetTrigger("Open");
        Step(1, .25f);
        Assert.Equal(("", 0f, 1f), (probe.Word, probe.Number, animator.GetFloat(Animator.Hash("Brow"))));
        Step(2, .25f);
        Assert.Equal(("half", 1, 4f, 2f), (probe.Noted, probe.Count_, probe.Number, animator.GetFloat(Animator.Hash("Brow"))));
        probe.Word = "mine";
        Step(4, .25f);
        Assert.Equal(("mine", 8f, 1), (probe.Word, probe.Number, probe.Count_));
        box.SetActive(false);
        Assert.Equal(("", 0f), (probe.Word, probe.Number));
    }

    [Fact]
    public void A_field_that_two_states_have_set_goes_back_to_what_it_was_before_both()
    {
        var box = Make("""
            <State Name="Up"><Set Field="Word" To="up"/></State>
            <State Name="Down"><Set Field="Word" To="down"/></State>
            """);
        box.Get<Animator>()!.Play("Down");
        box.SetActive(false);
        Assert.Equal("", box.Get<Puppet>()!.Word);
    }

    [Fact]
    public void A_state_left_early_sets_what_it_would_have_set_but_calls_nothing_more()
    {
        var box = Make("""
            <State Name="Idle"/>
            <State Name="Open"><Slide On="#Lid"/><Set Field="Word" To="open" At=".5"/><Call Do="#.Count" At=".5"/></State>
            """);
        var probe = box.Get<Puppet>()!;
        box.Get<Animator>()!.Play("Open");
        Step(1, .25f);
        box.Get<Animator>()!.Play("Idle");
        Assert.Equal(("open", 0, 2f), (probe.Word, probe.Count_, box.Find("Lid")!.LocalPosition.X));
        // Begun near its end, a state calls nothing that lies before.
        box.Get<Animator>()!.Play("Open", .9f);
        Assert.Equal((Animator.Hash("Open"), .9f, 1.8f), (box.Get<Animator>()!.StateHash, box.Get<Animator>()!.NormalizedTime, box.Find("Lid")!.LocalPosition.X));
        Step(5, .25f);
        Assert.Equal(0, probe.Count_);
    }

    [Fact]
    public void Off_and_on_again_restarts_while_the_component_alone_lets_go()
    {
        var box = Make("""<State Name="Enter"><Grow On="#Lid"/></State><State Name="Hit" When="Hit"/>""");
        var animator = box.Get<Animator>()!;
        var lid = box.Find("Lid")!;
        Assert.Equal(0, lid.LocalScale.X); // at once, so that nothing flashes up
        Step(2, .25f);
        Assert.Equal(.5f, lid.LocalScale.X);
        animator.Enabled = false;
        lid.LocalScale = new Vector2(3);
        Step(2, .25f);
        Assert.Equal(3, lid.LocalScale.X);
        lid.LocalScale = Vector2.One;
        animator.Enabled = true;
        animator.SetBool("Hit", true);
        Step(2, .25f);
        Assert.Equal("Hit", StateOf(box));
        box.SetActive(false);
        Assert.Equal(1, lid.LocalScale.X);
        box.SetActive(true);
        Step(2, .25f);
        Assert.Equal(("Enter", false, .5f), (StateOf(box), animator.GetBool(Animator.Hash("Hit")), lid.LocalScale.X));
    }

    [Fact]
    public void What_is_set_before_the_object_comes_on_counts()
    {
        Author(("box", """<Object Name="Box" Active="false"><Animator><State Name="Idle"/><State Name="Two" When="Health = 2"/></Animator></Object>"""));
        var box = Assets.Load<SceneObject>("box").Instantiate();
        box.Get<Animator>()!.SetInteger("Health", 2);
        box.SetActive(true);
        Assert.Equal("Idle", StateOf(box));
        Step();
        Assert.Equal("Two", StateOf(box));
    }

    [Fact]
    public void Jumping_to_a_state_answers_what_was_set_before()
    {
        var box = Make("""
            <State Name="Off"/>
            <State Name="TurnOn" When="On" Length="1" Then="On"/>
            <State Name="On"/>
            """);
        box.Get<Animator>()!.SetBool("On", true);
        box.Get<Animator>()!.Play("On");
        Step(3);
        Assert.Equal("On", StateOf(box));
    }

    [Fact]
    public void Rounds_of_a_loop_call_each_time_and_speed_counts()
    {
        var box = Make("""<State Name="Idle" Length=".5" Loops="true"><Call At=".2" Do="#.Count"/></State>""");
        var animator = box.Get<Animator>()!;
        var probe = box.Get<Puppet>()!;
        animator.Speed = 2;
        Step(10, .25f);
        Assert.Equal(10, probe.Count_);
        animator.Speed = 0;
        Step(10, .25f);
        Assert.Equal(10, probe.Count_);

        animator.Speed = 2;
        foreach (int days in new[] { 4, 100 })
        {
            animator.Advance(days * 24 * 3600);
            int before = probe.Count_;
            Step(120, 1 / 60f);
            Assert.InRange(probe.Count_ - before, 7, 9);
        }
    }

    [Fact]
    public void A_template_that_uses_another_one_replaces_and_adds_states()
    {
        Author([.. motions,
            ("box", """<Object Name="Box"><Animator><State Name="Idle"/><State Name="Hit" When="Hit" Length="1"/></Animator></Object>"""),
            ("chest", """<Use Template="box"><Animator><State Name="Hit" When="Hit" Length="2"/><State Name="Open" When="Open"/></Animator></Use>""")]);
        var animator = Assets.Load<SceneObject>("chest").Instantiate().Get<Animator>()!;
        Assert.Equal((2f, 0f), (animator.Find("Hit")!.Length, animator.Find("Open")!.Length));
        animator.SetTrigger("Hit");
        Step(2);
        Assert.Equal(2, animator.CurrentState!.Length);
    }

    [Fact]
    public void The_check_names_all_that_would_wait_for_ever()
    {
        Author([.. motions, ("broken", """
            <Object Name="Box">
              <Judge Animator="#Lid"/>
              <Object Name="Lid">
                <Animator>
                  <State Name="Idle" When="open" Then="Nowhere" Length=".5"><Set Field="Wrod" To="x"/><Set Field="Rotation" To="x"/><Call Do="#.Judge_" At="2"/></State>
                </Animator>
              </Object>
            </Object>
            """)]);
        string[] problems = [.. AnimatorCheck.FindProblems(Assets.Load<SceneObject>("broken"))];
        Assert.Equal(
        [
            "has no state \"Off\"", "has no parameter \"Opened\"", "No animator calls Land",
            "\"Nowhere\", which", "no field \"Wrod\"", "Idle: \"x\" is no number", "before its CallStep at 2",
        ], problems, (expected, problem) => problem.Contains(expected));
    }

    [Fact]
    public void A_running_animator_allocates_nothing()
    {
        var box = Make("""<State Name="Idle" Length=".5" Loops="true"><Lean/><Slide On="#Lid"/><Set Parameter="Brow" Along="0 1" For=".5"/><Set Field="Number" To="3" For=".4"/></State><State Name="Hit" When="Hit, Health > 3"/>""");
        Step(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.True(box.Exists());
    }

    public sealed class Judge : Component
    {
        [NeedsAnimator(States = ["Idle", "Off"], Parameters = ["open", "Opened"])]
        public Animator? Animator;
        [CalledByAnimation]
        public void Land() { }
        public void Judge_() { }
    }

    public sealed class Puppet : Component
    {
        public string Word { get; set; } = "";
        public float Number;
        [NotAuthored]
        public string Noted = "";
        [NotAuthored]
        public int Count_;
        public void Note(string text) => Noted = text;
        public void Count() => Count_++;
    }
}
