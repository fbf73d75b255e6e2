using Lumavale.Engine;

namespace Lumavale.Benchmarks;

/// <summary>A frame in which only the scene's animated people move.</summary>
sealed class RestingFrame : Benchmark, IDisposable
{
    LivelyScene? scene;

    public override string Name => "engine: a frame of 500 objects";

    public override void Prepare() => scene ??= new LivelyScene();

    public override int Run()
    {
        for (int i = 0; i < 10; i++) FrameLoop.Step(1 / 60f);
        return 10;
    }

    public void Dispose() => scene?.Dispose();
}
