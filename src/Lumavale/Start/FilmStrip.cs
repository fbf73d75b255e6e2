using System.Numerics;
using Lumavale.Engine;
using Lumavale.Utilities;

namespace Lumavale;

/// <summary>
/// Shows how something moves in one picture, moment beside moment: <c>./play --offscreen --strip effects/bomb-blast --picture blast.png</c>.
/// The name of an animated object is followed by the state to play: <c>--strip start/title:Lives</c>.
/// </summary>
static class FilmStrip
{
    const int Columns = 6;

    /// <summary>The gap between two moments, as a share of their width.</summary>
    const float Gap = .1f;

    [Option("Number of frames from one moment of --strip to the next")]
    internal static int StripEvery = 3;

    [Option("Number of moments in --strip")]
    internal static int StripMoments = 18;

    [Option("Width and height of each moment in --strip and --moments, in pixels")]
    internal static int StripPixels = 300;

    [Option("Width of a moment in --strip, in cells of the board")]
    internal static float StripCells = 5;

    /// <summary>Makes the screen as large as a sheet of this many moments. What was drawn before is lost.</summary>
    public static void OpenScreen(int moments)
    {
        var size = SheetOf(RowsOf(moments)) * StripPixels;
        Display.OpenMemory((int)size.X, (int)size.Y);
    }

    static int RowsOf(int moments) => (moments + Columns - 1) / Columns;

    static Vector2 SheetOf(int rows) => new Vector2(Columns, rows) * (1 + Gap) + new Vector2(Gap);

    [Option("Shows moments of one template side by side, and ends. \":State\" at the end of its name plays this state of its animator")]
    static async Task Strip(string what)
    {
        Program.EndsByItself = true;
        OpenScreen(StripMoments);
        string[] words = what.Split(':');
        Scenes.Load(SceneObject.NewTemplate("Stage"));
        new SceneObject("Camera").Add<Camera>();
        var template = Assets.Load<SceneObject>(words[0]);
        SceneObject? canvas = null;
        if (template.Rect != null)
        {
            canvas = new SceneObject("Interface");
            canvas.Add<UIRect>();
            canvas.Add<UICanvas>();
        }
        var subject = template.Instantiate(canvas);
        if (words.Length > 1)
        {
            if (subject.GetBelow<Animator>() is not { } animator || animator.Find(words[1]) == null)
                throw new FormatException($"It has no state \"{words[1]}\"");
            animator.Play(words[1]);
        }
        subject.Get<ReusedBurstParticle>()?.BurstParticlesAtPosition(default);
        var moments = await Record(() => subject.Position, StripCells, StripEvery, StripMoments, Color.Parse("#3B3F66"));
        await Wait.At(FramePoint.LateUpdate); // so that this frame, the last one, draws the sheet for --picture
        Show(moments);
        App.Quit();
    }

    /// <summary>Takes pictures of a place in the world, from the next frame on.</summary>
    /// <param name="place">The middle of each picture, in the world.</param>
    /// <param name="cells">The width and height of each picture, in cells of the board.</param>
    /// <param name="every">Frames from one picture to the next.</param>
    public static async Task<List<Moment>> Record(Func<Vector2> place, float cells, int every, int count, Color? background = null)
    {
        // While it is switched off, the game doesn't draw with this camera.
        var camera = new SceneObject("Film") { ActiveSelf = false }.Add<Camera>();
        camera.Size = cells / 2;
        camera.Background = background ?? new Color(0, 0, 0);
        var moments = new List<Moment>();
        int first = Time.Frame + 1;
        double start = Time.Now;
        while (moments.Count < count)
        {
            await Wait.At(FramePoint.EndOfFrame);
            if ((Time.Frame - first) % every != 0) continue;
            var picture = new PictureTarget(StripPixels, StripPixels);
            camera.Object.Position = place();
            camera.DrawTo(picture);
            moments.Add(new(picture, (float)(Time.Now - start)));
        }
        camera.Object.Destroy();
        return moments;
    }

    /// <summary>Shows the moments side by side over everything else, until the returned object is destroyed.</summary>
    public static SceneObject Show(List<Moment> moments)
    {
        const string layer = "Film";
        int rows = RowsOf(moments.Count);
        var size = SheetOf(rows);
        var sheet = new SceneObject("Film") { Layer = layer };
        var camera = sheet.Add<Camera>();
        camera.Size = Math.Max(size.Y, size.X * Display.Size.Y / Display.Size.X) / 2;
        camera.Depth = float.MaxValue;
        camera.Background = Color.Parse("#2A2D4A");
        camera.Layers.Add(layer);
        for (int i = 0; i < moments.Count; i++)
        {
            int column = i % Columns;
            int row = i / Columns;
            var place = new Vector2(column - (Columns - 1) / 2f, (rows - 1) / 2f - row) * (1 + Gap);
            var sprite = new SceneObject("Moment", sheet) { LocalPosition = place }.Add<Sprite>();
            sprite.Picture = moments[i].Picture.Picture;
            sprite.Size = Vector2.One;
            var label = new SceneObject("Time", sheet) { LocalPosition = place + new Vector2(0, .46f) }.Add<TextLabel>();
            label.Text = $"{moments[i].Time * 1000:0} ms";
            label.Size = 8;
            label.Color = Color.White;
            label.Order = 1;
        }
        return sheet;
    }

    /// <param name="Time">Seconds since the call of <see cref="Record"/>.</param>
    public readonly record struct Moment(PictureTarget Picture, float Time);
}
