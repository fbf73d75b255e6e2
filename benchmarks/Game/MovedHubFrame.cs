using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Benchmarks;

/// <summary>The worst frame, as under a transition: the camera moves, so every pixel is drawn anew.</summary>
sealed class MovedHubFrame : DrawnHubFrame
{
    public override string Name => base.Name + ", every pixel";

    protected override void Step()
    {
        Camera.Main!.Object.Position += new Vector2(Time.Frame % 2 == 0 ? .01f : -.01f, 0);
        base.Step();
    }
}
