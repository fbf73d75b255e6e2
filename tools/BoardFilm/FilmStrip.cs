/*
 * Puts the captured pictures into a grid, row by row, and saves it as one image. It builds a scene
 * of sprites and labels in an engine run of its own, so the caller's frame loop must have stopped
 * before.
 */
using System.Numerics;

namespace Lumavale.BoardFilm;

/// <summary>Lays pictures side by side, each with the number of its frame.</summary>
static class FilmStrip
{
    const int Width = 1600, Gap = 6, Line = 24;

    public static void Save(IReadOnlyList<(int Frame, byte[] Picture)> frames, string file)
    {
        FrameLoop.Start();
        // The first picture sets the cell for all, so they need equal sizes; an empty list fails
        // here.
        var size = Picture.Read(frames[0].Picture).Size + new Vector2(Gap, Line);
        var columns = Math.Clamp((int)(Width / size.X), 1, frames.Count);
        // Rounds up: 16 frames in 3 columns give (16 + 2) / 3 = 6 rows.
        var rows = (frames.Count + columns - 1) / columns;
        Display.OpenMemory((int)(columns * size.X), (int)(rows * size.Y));
        // One pixel of the strip for each of the frames.
        var camera = new SceneObject("Camera") { LocalPosition = new Vector2(columns, -rows) * size / 2 / Picture.PixelsPerUnit }.Add<Camera>();
        (camera.Size, camera.Background) = (rows * size.Y / 2 / Picture.PixelsPerUnit, new(0, 0, 0));
        for (var i = 0; i < frames.Count; i++)
        {
            var corner = new Vector2(i % columns, -(i / columns)) * size;
            // The picture's middle lies half its height below the label's line; y grows upwards,
            // hence the minus.
            Place("Frame", corner + new Vector2(size.X - Gap, -size.Y - Line) / 2).Add<Sprite>().Picture = Picture.Read(frames[i].Picture);
            var label = Place("Number", corner + new Vector2(size.X, -Line) / 2).Add<TextLabel>();
            (label.Text, label.Size, label.Color) = ($"{frames[i].Frame}", 16, Color.White);
        }
        FrameLoop.Step(0);
        Display.Save(file);
        FrameLoop.Stop();
    }

    static SceneObject Place(string name, Vector2 pixels) => new(name) { LocalPosition = pixels / Picture.PixelsPerUnit };
}
