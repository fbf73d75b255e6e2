using Lumavale.Engine;

namespace Lumavale.Benchmarks;

/// <summary>A frame that is drawn as in a window without a graphics card: only what has changed, on all cores.</summary>
class DrawnHubFrame : HubFrame
{
    public override string Name => base.Name + ", drawn at 720 x 1280";

    protected override void OpenDisplay() => Display.OpenMemory(720, 1280, watched: true);
}
