using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Tests;

public class ParticleTests : GameTest
{
    ParticleSystem Make(string attributes, string inside = "")
    {
        Author(("effect", $"""<Object Name="Effect"><ParticleSystem {attributes}/>{inside}</Object>"""));
        return Assets.Load<SceneObject>("effect").Instantiate().Get<ParticleSystem>()!;
    }

    [Theory]
    [InlineData("""Rate="20" """, 1, 20)]
    [InlineData("""Rate="7" Duration="3" """, 3, 21)]
    [InlineData("""Rate="10" Delay=".5" """, 1, 5)]
    [InlineData("""Rate="linear 0 10" Duration="2" """, 2, 10)]
    [InlineData("""Bursts="5, 3 at .5" """, .25f, 5)]
    [InlineData("""Bursts="5, 3 at .5" """, 2, 8)]
    [InlineData("""Bursts="5" Duration="0" """, 2, 5)]
    [InlineData("""Bursts="5, 1 at 1" Loops="true" """, 3, 18)]
    [InlineData("""Bursts="700" """, 1, 500)] // Most is 500 by default
    public void Emits_what_is_due(string attributes, float seconds, int expected)
    {
        var system = Make($"""{attributes} Lifetime="100" """);
        for (float t = 0; t < seconds - .001f; t += 1 / 64f) Step(1, 1 / 64f);
        Assert.InRange(system.Count, expected - (attributes.Contains("linear") ? 1 : 0), expected);
    }

    [Fact]
    public void Particles_stay_while_the_emitter_moves_and_lie_along_its_way()
    {
        var system = Make("""RateOverDistance="10" Lifetime="9" """);
        Step(1, .1f);
        system.Object.Position = new Vector2(4, 0);
        Step(1, .1f);
        system.Object.Position = new Vector2(50, 50);
        system.Stop();
        Step(1, .1f);
        Assert.Equal(40, system.Count);
        float[] places = system.Living.ToArray().Select(p => p.Position.X).Order().ToArray();
        Assert.Equal((.1f, 4f), (places[0], places[^1]), (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < .01f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1e-9f)]
    public void An_emitter_that_moves_while_it_has_shrunk_to_nothing_leaves_no_trail(float scale)
    {
        var system = Make("""RateOverDistance="10" Lifetime="100" Loops="true" """);
        system.Object.LocalScale = new Vector2(scale);
        Step(2);
        system.Object.Position += Vector2.UnitX;
        Step(2);
        Assert.Equal(0, system.Count);
    }

    [Fact]
    public void Speed_gravity_and_scale_are_those_of_the_emitter()
    {
        var system = Make("""PlaysAtStart="false" Speed="1" Direction="0" Gravity="2" Lifetime="9" Size=".5" """);
        system.Object.LocalScale = new Vector2(3);
        system.Object.LocalRotation = 90;
        system.Emit(1);
        Step(1, .25f);
        var particle = system.Living[0];
        Assert.Equal((0f, 3 - 1.5f, 1.5f), (MathF.Round(particle.Velocity.X, 4), particle.Velocity.Y, particle.Size));
        system.Living[0].Position = new Vector2(8, 8);
        system.Living[0].Velocity = default;
        system.Gravity = 0;
        Step();
        Assert.Equal(new Vector2(8, 8), system.Living[0].Position);
    }

    [Fact]
    public void Particles_fly_to_their_target_and_tell_of_each_arrival()
    {
        var system = Make("""Rate="4" Lifetime=".5" Speed="5" """);
        system.Target = new SceneObject("target") { LocalPosition = new Vector2(7, 3) };
        var log = new List<string>();
        system.OnEmitted.Add(() => log.Add("out"));
        system.OnArrived.Add(() => log.Add("in"));
        system.OnLastArrived.Add(() => log.Add("last"));
        system.OnStopped.Add(() => log.Add("stopped"));
        float nearest = 99;
        for (int i = 0; i < 200; i++)
        {
            Step(1, .01f);
            foreach (var particle in system.Living) nearest = Math.Min(nearest, Vector2.Distance(particle.Position, new Vector2(7, 3)));
        }
        Assert.InRange(nearest, 0, .6f);
        Assert.Equal((4, 4), (log.Count(l => l == "out"), log.Count(l => l == "in")));
        Assert.Equal(["in", "last", "stopped"], log[^3..]);
        Assert.False(system.IsAlive);
    }

    [Fact]
    public void A_stopped_system_waits_for_its_last_particle_and_those_below()
    {
        var system = Make("""Loops="true" Rate="100" Lifetime=".1" """, """<Object Name="Sparks"><ParticleSystem Bursts="3" Lifetime="1"/></Object>""");
        int stopped = 0;
        system.OnStopped.Add(() => stopped++);
        Step(1, .1f);
        system.Stop();
        Step(5, .1f);
        Assert.Equal((0, 0, 3, true), (stopped, system.Count, system.CountAll, system.IsAlive));
        Step(10, .1f);
        Assert.Equal((1, 0, false), (stopped, system.CountAll, system.IsAlive));
        system.Object.SetActive(false);
        system.Object.SetActive(true);
        Step(1, .1f);
        Assert.True(system.Count > 5);
    }

    [Fact]
    public void A_particle_sets_off_others_where_it_ends()
    {
        var system = Make("""Bursts="2" Lifetime=".5" Speed="4" Direction="0" AtDeath="#Sparks" OnTheWay="#Dust" """, """
            <Object Name="Sparks" At="50 50"><ParticleSystem PlaysAtStart="false" Bursts="5" Lifetime="9"/></Object>
            <Object Name="Dust"><ParticleSystem PlaysAtStart="false" RateOverDistance="5" Lifetime="9"/></Object>
            """);
        Step(60, .01f);
        var sparks = system.Object.Find("Sparks")!.Get<ParticleSystem>()!;
        Assert.Equal((0, 10), (system.Count, sparks.Count));
        Assert.Equal(2, sparks.Living[0].Position.X, 1);
        Assert.InRange(system.Object.Find("Dust")!.Get<ParticleSystem>()!.Count, 18, 20);
    }

    [Fact]
    public void Bursts_can_be_read_and_changed_while_it_plays()
    {
        var system = Make("""PlaysAtStart="false" Bursts="3 to 3 at .25" Lifetime="9" """);
        Assert.Equal((.25f, 3f), (system.Bursts[0].Time, system.Bursts[0].Count.Constant));
        system.EmitBurst(factor: 1.5f);
        Assert.Equal(4, system.Count);
        system.Bursts[0].Count = 10;
        system.Play();
        Step(3, .25f);
        Assert.Equal(14, system.Count);
    }

    [Fact]
    public void In_the_interface_a_cell_is_120_pixels()
    {
        var canvas = new SceneObject("canvas") { LocalScale = new Vector2(1 / 120f) };
        canvas.Add<UIRect>();
        var system = Make("""PlaysAtStart="false" Size=".5" Speed="2" """);
        system.Object.SetParent(canvas, keepWorldPose: false);
        system.Emit(1);
        Assert.Equal((.5f, 2f), (system.Living[0].Size, system.Living[0].Velocity.Length()), (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < .001f);
    }

    /// <summary>Advances the system alone: in a whole frame, other things may allocate.</summary>
    [Fact]
    public void A_playing_system_allocates_nothing()
    {
        var system = Make("""Loops="true" Rate="200" Bursts="5" Lifetime=".5" Trail=".1" Target="#Effect" Sway=".1" """);
        Play();
        long before = GC.GetAllocatedBytesForCurrentThread();
        Play();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.InRange(system.Count, 100, 110);

        void Play()
        {
            for (int i = 0; i < 200; i++) system.Advance(1 / 60f);
        }
    }
}
