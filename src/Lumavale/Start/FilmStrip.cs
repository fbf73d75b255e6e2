using System.Numerics;
using Lumavale.Engine;
using Lumavale.Utilities;

namespace Lumavale;

/// <summary>
/// Shows how something moves in one picture, moment beside moment:
/// <c>./play --offscreen --strip effects/bomb-blast --picture blast.png</c>, for an animated object with the state to play: <c>--strip scenes/square-chest:Opens</c>.
/// </summary>
static class FilmStrip
{
    const int Columns = 6, Pixels = 300;

    [Option("Shows a template alone, its moments side by side, and ends; \":State\" behind it plays a state of its animator")]
    static void Strip(string what) => Film(what).Forget(what);

    [Option("Frames between two moments of a strip")]
    static int StripEvery = 3;

    [Option("How many moments a strip has")]
    static int StripMoments = 18;

    [Option("How many cells of the board a moment shows")]
    static float StripCells = 5;

    static async Task Film(string what)
    {
        var words = what.Split(':');
        Scenes.Load(SceneObject.NewTemplate("Stage"));
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Background = Color.Parse("#3B3F66");
        float height = camera.Size;

        var template = Assets.Load<SceneObject>(words[0]);
        SceneObject? canvas = null;
        if (template.Rect != null)
        {
            canvas = new SceneObject("Interface");
            canvas.Add<UIRect>();
            canvas.Add<UICanvas>();
        }
        var subject = template.Instantiate(canvas);
        if (words.Length > 1) subject.GetBelow<Animator>()!.Play(words[1]);
        subject.Get<ReusedBurstParticle>()?.BurstParticlesAtPosition(default);

        var moments = await Record(camera, () => subject.Position, StripCells, StripEvery, StripMoments);
        (camera.Size, camera.Object.Position) = (height, default);
        await Wait.At(FramePoint.LateUpdate);
        subject.Destroy();
        Show(moments, camera);
        App.Quit();
    }

    /// <summary>Saves what a camera sees from now on as one picture, moment beside moment.</summary>
    /// <param name="place">The middle of each moment, in the world.</param>
    /// <param name="cells">Its width and height.</param>
    /// <param name="every">Frames from one moment to the next.</param>
    public static async Task Save(Camera camera, Func<Vector2> place, float cells, int every, int count, string file)
    {
        var moments = await Record(camera, place, cells, every, count);
        var sheet = new SceneObject("Sheet") { Layer = "Sheet" };
        camera.Object.Position = default;
        camera.Layers = ["Sheet"];
        await Wait.At(FramePoint.LateUpdate);
        Show(moments, camera, sheet);
        await Wait.At(FramePoint.EndOfFrame);
        Display.Save(file);
        sheet.Destroy();
    }

    static async Task<List<(PictureTarget Picture, float Time)>> Record(Camera camera, Func<Vector2> place, float cells, int every, int count)
    {
        var moments = new List<(PictureTarget Picture, float Time)>();
        var (first, start) = (Time.Frame + 1, Time.Now);
        while (moments.Count < count)
        {
            await Wait.At(FramePoint.EndOfFrame);
            if ((Time.Frame - first) % every != 0) continue;
            var moment = new PictureTarget(Pixels, Pixels);
            (camera.Size, camera.Object.Position) = (cells / 2, place());
            camera.DrawTo(moment);
            moments.Add((moment, Time.Now - start));
        }
        return moments;
    }

    static void Show(List<(PictureTarget Picture, float Time)> moments, Camera camera, SceneObject? parent = null)
    {
        const float gap = .1f;
        int rows = (moments.Count + Columns - 1) / Columns;
        var size = new Vector2(Columns, rows) * (1 + gap) + new Vector2(gap);
        camera.Size = Math.Max(size.Y, size.X * Display.Size.Y / Display.Size.X) / 2;
        camera.Background = Color.Parse("#2A2D4A");
        for (int i = 0; i < moments.Count; i++)
        {
            var place = new Vector2(i % Columns - (Columns - 1) / 2f, (rows - 1) / 2f - i / Columns) * (1 + gap);
            var sprite = new SceneObject("Moment", parent) { LocalPosition = place }.Add<Sprite>();
            (sprite.Picture, sprite.Size) = (moments[i].Picture.Picture, Vector2.One);
            var label = new SceneObject("Time", parent) { LocalPosition = place + new Vector2(0, .46f) }.Add<TextLabel>();
            (label.Text, label.Size, label.Color, label.Order) = ($"{moments[i].Time * 1000:0} ms", 8, Color.White, 1);
        }
    }
}
