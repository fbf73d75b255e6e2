/*
 * Builds a fixed scene for the drawing and frame benchmarks and owns the engine state behind it.
 * The constructor starts the static FrameLoop before it creates objects, and Dispose stops that
 * loop and closes the assets. PlaceOf and TextOf depend on the index alone, so a benchmark can
 * draw the same layout without the scene.
 */
using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Benchmarks;

/// <summary>500 active objects (300 are sprites, 40 labels) and 5 animated people.</summary>
sealed class LivelyScene : IDisposable
{
    public const int Sprites = 300, Labels = 40, Animated = 5, Objects = 500;

    public static readonly string[] Pictures = ["pieces/piece-red", "pieces/piece-blue", "pieces/piece-green", "pieces/piece-yellow"];

    public LivelyScene()
    {
        TypeTable.Register(typeof(PanelSample).Assembly);
        ContentFolders.Open();
        FrameLoop.Start();
        Camera = new SceneObject("Camera").Add<Camera>();
        Camera.Background = Color.White;
        var board = new SceneObject("Board");
        // This makes 498 objects: 300 sprites, 40 labels and 158 with neither.
        for (int i = 0; i < Objects - 2; i++) // the camera and the board count, too
        {
            var target = new SceneObject("Object", board) { LocalPosition = PlaceOf(i) };
            if (i < Sprites) target.Add<Sprite>().Picture = Assets.Load<Picture>(Pictures[i % Pictures.Length]);
            else if (i < Sprites + Labels)
            {
                var label = target.Add<TextLabel>();
                label.Text = TextOf(i);
                label.Size = FontSize;
            }
        }
        // These move, but outside the picture.
        var aside = new SceneObject("Aside", board) { LocalPosition = new Vector2(100, 0), LocalScale = new Vector2(1 / Picture.PixelsPerUnit) };
        for (int i = 0; i < Animated; i++) Assets.Load<SceneObject>("people/guide").Instantiate(aside);
        // One frame passes here, so no benchmark measures the first frame of these objects.
        FrameLoop.Step(1 / 60f);
    }

    public const int FontSize = 40;

    public Camera Camera { get; }

    /// <summary>
    /// Rows hold 20 places, .4 apart, and start again after 15 rows: 0 is at (-3.8, -7), 19 at
    /// (3.8, -7), and 300 is back at the place of 0, so labels lie over the first sprites.
    /// </summary>
    public static Vector2 PlaceOf(int i) => new(i % 20 * .4f - 3.8f, i / 20 % 15 - 7);

    public static string TextOf(int i) => $"Level {i}";

    public void Dispose()
    {
        FrameLoop.Stop();
        Assets.Close();
    }
}
