using Lumavale.Engine;

namespace Lumavale.Benchmarks;

/// <summary>With all of its picture drawn anew, on one core; a window draws only what has changed.</summary>
sealed class DrawnHubFrame : HubFrame
{
    PictureTarget? target;

    public override string Name => base.Name + ", drawn whole at 720 x 1280";

    public override void Dispose()
    {
        target?.Dispose();
        base.Dispose();
    }

    protected override void Draw() => Camera.Main!.DrawTo(target ??= new PictureTarget(720, 1280));
}
