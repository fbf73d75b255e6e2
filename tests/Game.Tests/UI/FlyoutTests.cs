using System.Numerics;

namespace Lumavale.UI;

public sealed class FlyoutTests : Tests.GameTest
{
    readonly SceneObject start = new("Start"), end = new("End") { Position = new(4, 2) };
    readonly List<(int Arrived, int Of)> told = [];

    [Fact]
    public void Objects_that_are_handed_in_fly_to_their_own_targets_and_an_empty_slot_counts_but_never_arrives()
    {
        var flyout = new FlyoutObject { StartTarget = start, EndTarget = end, OnParticlesDestroyed = (arrived, of) => told.Add((arrived, of)) };
        var plain = new SceneObject("Plain");
        var aimed = new SceneObject("Aimed");
        flyout.Emit(plain, autoDestroy: false);
        flyout.Emit(aimed, new SceneObject("Own") { Position = new(-3, 0) }, autoDestroy: false);
        flyout.EmitNull();

        StepUntil(flyout.SpawnFlyoutObjects(3, customEmit: true));

        Assert.Equal((end.Position, new Vector2(-3, 0)), (plain.Position, aimed.Position));
        Assert.Equal([(1, 3), (2, 3)], told);
    }

    [Fact]
    public void A_cancelled_run_tells_once_that_all_have_arrived()
    {
        var flyout = new FlyoutObject { FlyoutTemplate = SceneObject.NewTemplate("Coin"), StartTarget = start, EndTarget = end };
        flyout.OnParticlesDestroyed = (arrived, of) => told.Add((arrived, of));
        var cancel = new CancellationTokenSource();
        var run = flyout.SpawnFlyoutObjects(9, cancellationToken: cancel.Token);
        Step(3);
        cancel.Cancel();

        StepUntil(run);

        Assert.Equal([(9, 9)], told);
    }

    [Fact]
    public void No_more_particles_fly_than_are_allowed_and_each_arrival_is_told()
    {
        var flyout = new FlyoutParticles { SystemTemplate = SceneObject.NewTemplate("Stars").Add<ParticleSystem>(), Parent = start, StartTarget = start, EndTarget = end };
        flyout.OnParticlesDestroyed = (arrived, of) => told.Add((arrived, of));

        StepUntil(flyout.SpawnFlyoutParticles(500)); // MaxParticles is 100

        Assert.Equal((100, 100), told[^1]);
        Assert.InRange(told[0].Arrived, 1, 10);
    }
}
