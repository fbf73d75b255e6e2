using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Tests;

public class ChainTests : GameTest
{
    const float Link = .3f;

    /// <summary>Links that hang below each other from a parent that may move, the last one heavy.</summary>
    static Body[] MakeChain(SceneObject parent, int count)
    {
        var bodies = new Body[count];
        for (int i = 0; i < count; i++)
        {
            var link = new SceneObject("link", parent) { LocalPosition = new Vector2(0, -Link * i) };
            bodies[i] = link.Add<Body>();
            if (i == count - 1) bodies[i].Mass = 3;
            link.SetActive(false); // a hinge looks at its anchor when it comes on
            var hinge = link.Add<Hinge>();
            hinge.Anchor = new Vector2(0, Link / 2);
            if (i > 0)
            {
                hinge.Connected = bodies[i - 1];
                hinge.ConnectedAnchor = new Vector2(0, -Link / 2);
            }
            link.SetActive(true);
        }
        return bodies;
    }

    static float LongestGap(Body[] bodies) => bodies.Max(b => Vector2.Distance(b.Get<Hinge>()!.Place, b.Get<Hinge>()!.ConnectedPlace));

    [Fact]
    public void A_pushed_chain_swings_keeps_together_and_comes_to_rest()
    {
        var bodies = MakeChain(new SceneObject("curtain") { LocalPosition = new Vector2(2, 5) }, 14);
        var pendant = bodies[^1];
        pendant.Push(new Vector2(9, 0));
        float far = 0;
        float gap = 0;
        for (int i = 0; i < 60; i++)
        {
            Step();
            far = Math.Max(far, pendant.Object.Position.X - 2);
            gap = Math.Max(gap, LongestGap(bodies));
        }
        Assert.InRange(far, .3f, 2.5f);
        Assert.InRange(gap, 0, .03f);
        Step(1200);
        Assert.Equal(2, pendant.Object.Position.X, 1);
        Assert.Equal(5 - Link * 13, pendant.Object.Position.Y, 1);
        var rest = pendant.Object.Position;
        Step(60);
        Assert.Equal(rest, pendant.Object.Position);
    }

    [Fact]
    public void It_hangs_on_its_parent_stretches_with_it_and_breaks_where_a_link_is_gone()
    {
        var parent = new SceneObject("curtain");
        var bodies = MakeChain(parent, 6);
        Step(60);
        parent.Position = new Vector2(3, 1);
        parent.LocalScale = new Vector2(1, 1.5f);
        Step(600);
        Assert.Equal(3, bodies[^1].Object.Position.X, 1);
        Assert.Equal(1 + Link / 2 * 1.5f - Link * 5.5f * 1.5f, bodies[^1].Object.Position.Y, 1);
        bodies[2].Object.Destroy();
        bodies[^1].Halt();
        bodies[^1].Push(new Vector2(0, 60));
        Step(2);
        Assert.True(bodies[^1].Velocity.Y > 2);
        Step(600);
        Assert.True(bodies[^1].Object.Position.Y < -8);
        Assert.InRange(bodies[1].Object.Position.Y, -1, 1);
    }
}
