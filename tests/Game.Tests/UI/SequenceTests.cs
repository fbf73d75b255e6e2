/*
 * Checks the timeline side of animation: sequences authored as markup, the bare timer beneath
 * them, spawned copies and the tween store. Most tests author a small scene, instantiate it, start
 * a play and then move the clock by hand with Step, so that each asserted value is plain
 * arithmetic on the time passed. Range and Notebook are recorders: they turn callbacks into lists
 * of text, which makes the order of calls something that can be compared.
 */
using System.Numerics;
using Lumavale.Tests;

namespace Lumavale.UI;

public class SequenceTests : GameTest
{
    const string Venue = """
        <Object Name="Venue">
          <SequenceMono>
            <Event AnimationMono="#Arch"/>
            <Event AnimationMono="#Lamp" Offset="-.5"/>
          </SequenceMono>
          <Object Name="Arch"><AnimationMono><MoveProperty End="4 0"/><ScaleProperty Duration=".5" Easing="QuadOut"/></AnimationMono></Object>
          <Object Name="Lamp"><AnimationMono><MoveProperty End="0 8" Duration="1"/><CallbackProperty Duration="0" StartTime=".25" ActionDuration=".25" OnStart="#.Note(on)" OnEnd="#.Note(off)"/></AnimationMono></Object>
          <Notebook/>
        </Object>
        """;

    [Fact]
    public void Animations_follow_each_other_on_one_timeline()
    {
        Author(("venue", Venue));
        var venue = Assets.Load<SceneObject>("venue").Instantiate();
        var sequence = venue.Get<SequenceMono>()!;
        var arch = venue.Child(0);
        var lamp = venue.Child(1);
        var notes = venue.Get<Notebook>()!.Notes;
        notes.Clear();
        // Arch takes 1 second; Lamp follows .5 early, from .5 to 1.5, hence the length. The scale
        // is already 0 because instantiating puts the start values in place before any play.
        Assert.Equal((1.5f, 0f), (sequence.MaxDuration, arch.LocalScale.X));
        sequence.PlaySequence(() => notes.Add("end"));
        Step(); // the first update comes in the frame after creation
        sequence.PlaySequence(() => notes.Add("second end"));
        Assert.Equal(["end"], notes);
        Step(3, .25f);
        // At .75 Arch has gone 4 * .75 = 3 and its scale was done at .5. Lamp is only .25 into its
        // own second, so 8 * .25 = 2.
        Assert.Equal((3f, 1f, 2f), (arch.LocalPosition.X, arch.LocalScale.X, lamp.LocalPosition.Y));
        Step(3, .25f);
        // Lamp's callback runs from .5 + .25 = .75 to 1. The clock now stands at exactly 1.5, yet
        // the end is told only by the step after it.
        Assert.Equal(["end", "on", "off"], notes);
        Step(1, .25f);
        Assert.Equal(["end", "on", "off", "second end"], notes);
        sequence.SetupSequence();
        Assert.Equal(0, arch.LocalPosition.X);
        sequence.FinishSequence();
        Assert.Equal(4, arch.LocalPosition.X);
    }

    [Fact]
    public void A_range_that_lies_within_one_step_is_told_whole()
    {
        var timeline = new TimerSequence();
        var probe = new Range();
        // This range is added first but begins later. It has no length, so the second update, from
        // -.25 to .35, jumps over it; it must still tell Start, During and End, each with 1.
        timeline.AddRangedEvent(startTime: .2f, duration: 0, probe);
        timeline.AddRangedEvent(startTime: -.5f, duration: 1, probe);
        timeline.Start(); // the time begins at -.5, with the earliest range
        timeline.Update(.25f);
        timeline.Update(.6f);
        timeline.Update(.1f);
        timeline.Update(.1f);
        timeline.Update(.1f);
        string seen = string.Join(' ', probe.Seen).Replace("0.", ".");
        // The other range runs from -.5 to .5, so its share is the time plus .5: .25, then .85,
        // .95 and at last 1. Both ranges write to one probe, which also fixes the order between
        // them.
        Assert.Equal("start start .25 Start 1 Start 1 During 1 End .85 During .95 During 1 End finish finish", seen);
    }

    [Fact]
    public void A_sequence_that_contains_itself_is_left_out_there()
    {
        Author(("ring", """<Object Name="A"><SequenceMono><Event SequenceMono="#B"/></SequenceMono><Object Name="B"><SequenceMono><Event SequenceMono="#A"/></SequenceMono></Object></Object>"""));
        var ring = Assets.Load<SceneObject>("ring").Instantiate().Get<SequenceMono>()!;
        // Each of the two sequences names the other, and each reports its own error instead of
        // descending without end.
        Assert.Equal(2, TakeErrors().Length);
        Assert.True(SequenceMono.CheckForCyclesInSequenceMono(ring));
    }

    [Fact]
    public void A_kept_copy_stays_until_the_next_play()
    {
        Author(("flower", """<Object Name="Flower"/>"""), ("bed", """
            <Object Name="Bed" At="2 0"><AnimationMono><SpawnProperty SpawnObject="flower" SpawnDuration="0" Position="1 0"/></AnimationMono><SequenceMono><Event AnimationMono="#"/></SequenceMono></Object>
            """));
        var sequence = Assets.Load<SceneObject>("bed").Instantiate().Get<SequenceMono>()!;
        int Count() => Scenes.Roots.Count(r => r.Name.StartsWith("Flower"));
        for (int i = 0; i < 2; i++)
        {
            sequence.PlaySequence();
            // In the second round this shows that playing again takes away the copy of the first
            // round at once, before any step.
            Assert.Equal(0, Count());
            Step(5);
            // The bed stands at 2 and the copy is placed 1 further, which gives 3. The copy is a
            // root of the scene, so destroying the bed has to remove it explicitly.
            Assert.Equal((1, 3f), (Count(), Scenes.FindActive("Flower(Clone)")!.Position.X));
        }
        sequence.Object.Destroy();
        Assert.Equal(0, Count());
    }

    [Fact]
    public void The_store_uses_places_again_and_knows_old_handles()
    {
        var value = new Vector3(1, 2, 3);
        var first = OVTween.To(() => value, v => value = v, new Vector3(3, 2, 1), .5f).TweenHandle;
        Step(1, .25f);
        Assert.Equal((new Vector3(2, 2, 2), true), (value, OVTween.IsAlive(first)));
        Step(2, .25f);
        Assert.Equal((new Vector3(3, 2, 1), false), (value, OVTween.IsAlive(first)));
        var broken = OVTween.CreateNewTween();
        // Place 0 is used again. The second number tells its new user from the earlier one, so the
        // old handle does not come alive again.
        Assert.Equal(new OVTween.TweenHandle(0, 2), broken);
        OVTween.Tweens[0] = OVTween.Tweens[0] with { Easing = Ease.Custom, Duration = 1 };
        Step();
        Assert.Contains("Easing callback has not been set on this tween", Assert.Single(TakeErrors()));
        Assert.False(OVTween.IsAlive(broken));
    }

    sealed class Range : TimerSequence.IRange
    {
        public readonly List<string> Seen = [];
        /// <summary>
        /// Rounding hides float noise such as .8500001, and the invariant format keeps the decimal
        /// point whatever the culture.
        /// </summary>
        public void RangeEvent(float t, TimerSequence.Range_State range_state) => Seen.Add(FormattableString.Invariant($"{MathF.Round(t, 3)} {range_state}"));
        public void TimerStart() => Seen.Add("start");
        public void TimerFinish() => Seen.Add("finish");
    }

    /// <summary>
    /// Venue creates this by its type name, and its callback property calls Note with the text in
    /// the brackets.
    /// </summary>
    public sealed class Notebook : Component
    {
        public readonly List<string> Notes = [];
        public void Note(string text) => Notes.Add(text);
    }
}
