using Lumavale.Engine;

namespace Lumavale.Benchmarks;

/// <summary>The slowest frame, as during a transition: the colour behind everything changes, so every pixel is drawn again.</summary>
sealed class WholeHubFrame : DrawnHubFrame
{
    public override string Name => base.Name + ", every pixel";

    protected override void Step()
    {
        Camera.Main!.Background = new Color(Time.Frame % 2, 0, 0);
        base.Step();
    }
}
