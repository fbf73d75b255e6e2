/*
 * Measures frames of a pooled list of 1000 rows while its content is moved by hand. Prepare builds
 * camera, canvas and list once; Run and RunPlainly then share Step, with a way of 50 or 0 per
 * frame. DrawnScrollingList adds the cost of the picture by overriding Draw, which is called after
 * each frame.
 */
using System.Numerics;
using Lumavale.Engine;
using Lumavale.Localisation;
using Lumavale.Screens.Hub;
using Lumavale.UI;

namespace Lumavale.Benchmarks;

/// <summary>A ranking of a thousand players, flung: a new line comes into view in every third frame.</summary>
class ScrollingList : Benchmark, IDisposable
{
    /// <summary>
    /// Distance per frame. Rows are 132 high, so one passes in 132 / 50 = 2.64 frames.
    /// </summary>
    const float Way = 50;

    PooledScroller? list;

    public override string Name => "interface: a frame of a flung list";

    public override void Prepare()
    {
        if (list != null) return;
        TypeTable.Register(typeof(UIPanel).Assembly);
        ContentFolders.Open();
        FrameLoop.Start();
        Camera = new SceneObject("Camera").Add<Camera>();
        new SceneObject("Texts").Add<LocManager>();
        var canvas = new SceneObject("Canvas");
        canvas.Add<UICanvas>();
        list = Assets.Load<SceneObject>("ui/list").Instantiate(canvas).Get<PooledScroller>()!;
        list.OnHeight += _ => 132;
        // Scores fall by 90 a place and stay positive: the last row, place 999, gets 98,500 -
        // 89,910 = 8,590.
        list.OnFill = (place, row) => row.Get<RankingRow>()!.Show(new RankingEntry($"Player{place}", 98_500 - place * 90, place), place);
        list.InitData(1000);
        // One second of frames passes here, outside the measured steps.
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
        var content = list!.Content;
        for (int i = 0; i < frames; i++)
        {
            // The remainder leads back to the top, so runs can repeat without end: 139,950 + 50
            // gives 0.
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

    /// <summary>
    /// The target is made at the first drawing and reused by later frames.
    /// </summary>
    protected override void Draw() => Camera!.DrawTo(target ??= new PictureTarget(1080, 1920));

    public override void Dispose()
    {
        target?.Dispose();
        base.Dispose();
    }
}
