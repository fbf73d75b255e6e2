using System.Numerics;
using Lumavale.Engine;
using Lumavale.Localisation;
using Lumavale.Samples;
using Lumavale.Screens.Hub;
using Lumavale.UI;

namespace Lumavale.Benchmarks;

/// <summary>The leaderboard with its thousand players, flung: a new line comes into view in every third frame.</summary>
class ScrollingList : Benchmark, IDisposable
{
    const float Way = 50;

    PNL_Leaderboard? panel;

    public override string Name => "interface: a frame of a flung list";

    public override void Prepare()
    {
        if (panel != null) return;
        TypeTable.Register(typeof(PanelSample).Assembly);
        TypeTable.Register(typeof(UIPanel).Assembly);
        ContentFolders.Open();
        FrameLoop.Start();
        Camera = new SceneObject("Camera").Add<Camera>();
        new SceneObject("Texts").Add<LocManager>();
        var canvas = new SceneObject("Canvas");
        canvas.Add<UICanvas>();
        panel = Assets.Load<SceneObject>("panels/Leaderboard").Instantiate(canvas, active: false).Get<PNL_Leaderboard>()!;
        LeaderboardSamples.Thousand(panel);
        panel.Init();
        panel.Show();
        for (int i = 0; i < 60; i++) FrameLoop.Step(1 / 60f);
    }

    public override int Run() => Step(Way);

    /// <summary>The same list at rest.</summary>
    public override int RunPlainly() => Step(0);

    protected Camera? Camera { get; private set; }

    protected virtual void Draw() { }

    int Step(float way)
    {
        const int frames = 10;
        var content = panel!.List.Content;
        for (int i = 0; i < frames; i++)
        {
            content.AnchoredPosition = new Vector2(0, (content.AnchoredPosition.Y + way) % 140_000);
            FrameLoop.Step(1 / 60f);
            Draw();
        }
        return frames;
    }

    public virtual void Dispose()
    {
        FrameLoop.Stop();
        Assets.Close();
    }
}

/// <summary>With its picture, at the size of a phone's screen.</summary>
sealed class DrawnScrollingList : ScrollingList
{
    PictureTarget? target;

    public override string Name => base.Name + ", drawn";

    protected override void Draw() => Camera!.DrawTo(target ??= new PictureTarget(1080, 1920));

    public override void Dispose()
    {
        target?.Dispose();
        base.Dispose();
    }
}
