using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>The picture that the player sees, in a window or in memory. The game also runs without one.</summary>
public static class Display
{
    static readonly Vector2 designedSize = new(1080, 1920);
    static FrameSurface? surface;

    /// <summary>Size in pixels. Without a picture, it is the size of the screen for which the game is designed.</summary>
    public static Vector2 Size { get; private set; } = designedSize;

    /// <summary>False when the game runs without a picture.</summary>
    public static bool IsOpen => surface != null;

    /// <summary>True when every frame is drawn. False when a frame is drawn only to be saved.</summary>
    public static bool IsWatched { get; set; }

    /// <summary>How far notches, rounded corners and system bars reach into the picture, in pixels.</summary>
    public static Margins Covered { get; set; }

    internal static Painter Painter { get; } = new();

    /// <summary>Writes the picture of the last frame into a file.</summary>
    public static void Save(string file)
    {
        if (surface == null) throw new InvalidOperationException("There is no picture");
        if (!IsWatched) DrawNow(surface);
        surface.Save(file);
    }

    /// <summary>Makes the picture in memory. Unless it is <paramref name="watched"/>, a frame is drawn only to be saved.</summary>
    public static void OpenMemory(int width, int height, bool watched = false)
    {
        Open(new MemorySurface(width, height));
        IsWatched = watched;
    }

    /// <summary>For measuring the game's own work: frames are drawn as for a graphics card, but no pixel is filled.</summary>
    public static void OpenBlind() => Open(new BlindSurface((int)Size.X, (int)Size.Y));

    /// <summary>Draws all further frames on this surface.</summary>
    internal static void Open(FrameSurface target)
    {
        Close();
        surface = target;
        IsWatched = true;
        Painter.HasCard = target is not MemorySurface;
        Size = new Vector2(target.Width, target.Height);
    }

    /// <summary>Changes the size of the picture. Without a picture, changes the <see cref="Size"/> that the game reads.</summary>
    public static void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0 || Size == new Vector2(width, height)) return;
        surface?.Resize(width, height);
        Size = new Vector2(width, height);
    }

    /// <summary>Ends drawing, and frees what lives on the graphics card.</summary>
    public static void Close()
    {
        if (surface != null) PictureTarget.DisposeAll();
        surface?.Dispose();
        surface = null;
        Size = designedSize;
    }

    internal static SKSurface MakeSurface(int width, int height) =>
        surface?.MakeSurface(width, height) ?? SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));

    /// <summary>Draws the frame with all cameras.</summary>
    internal static void Draw()
    {
        if (surface != null && IsWatched) DrawNow(surface);
    }

    /// <summary>Fills the picture with one colour.</summary>
    internal static void Fill(Color color)
    {
        Painter.Begin(surface!.Begin(), surface.Changes);
        Painter.Clear(color);
        surface.End();
    }

    static void DrawNow(FrameSurface surface)
    {
        Painter.NextFrame();
        Camera.All.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        foreach (var camera in Camera.All)
            if (camera.Target is { } target) camera.DrawTo(target);
        Painter.Begin(surface.Begin(), surface.Changes);
        Painter.Clear(new Color(0, 0, 0));
        foreach (var camera in Camera.All)
            if (camera.Target == null) camera.Draw(Painter, Size);
        surface.End();
    }
}
