using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// An image, with its pivot, borders and overhang. Lengths are in pixels of the design (a 1080 × 1920 screen), however many pixels the image has. The image
/// is read in the background once the picture is loaded; drawing waits for it if need be.
/// </summary>
public sealed partial class Picture : Asset
{
    /// <summary>Pixels of the design in one unit of the world, where sprites live.</summary>
    public const float PixelsPerUnit = PictureInfo.PixelsPerUnit;

    /// <summary>The images being read; some may be ready by now.</summary>
    static readonly List<Task<SKImage>> readings = [];

    /// <summary>The pictures that the running <see cref="OnDemand"/> has loaded so far; null outside of it.</summary>
    static List<Picture>? openBatch;

    readonly Func<SKImage>? readImage;
    List<Picture>? batch;
    Task<SKImage>? reading;
    SKImage? image;
    SKShader? placeShader;
    Picture? half;

    /// <param name="isWanted">True to read the image before those of pictures that may be drawn later.</param>
    internal Picture(PictureInfo info, Func<SKImage>? readImage, bool isWanted = false)
    {
        Size = info.Size;
        Pivot = info.Pivot;
        Border = info.Border;
        Overhang = info.Overhang;
        this.readImage = readImage;
        if (openBatch == null || readImage == null) BeginReading(isWanted);
        else
        {
            batch = openBatch;
            batch.Add(this);
        }
    }

    internal Picture(SKImage image) : this(new PictureInfo { Key = "", File = "", Size = new Vector2(image.Width, image.Height) }, null) => this.image = image;

    /// <summary>Makes a picture from an image file (PNG, JPEG, WebP) that arrives while the game runs. Each of its pixels counts as one of the design.</summary>
    public static Picture Read(byte[] file) => new(ImageFile.Read(SKData.CreateCopy(file)));

    /// <summary>Completes when all pictures loaded so far can be drawn without waiting; a screen can stay covered until then.</summary>
    public static Task WhenRead()
    {
        // A run that has to be repeatable waits here: it must not depend on how quickly images are read.
        if (MainThread.CollectsWorkers)
            using (new Halt(HaltKind.Workers)) Task.WaitAll(readings);
        readings.RemoveAll(static reading => reading.IsCompleted);
        return Worker.Collect(Task.WhenAll(readings));
    }

    /// <summary>Loads something that is seldom shown. Its pictures are read only when the first of them is drawn, and then all at once.</summary>
    /// <param name="batch">Give several calls the same list to have their pictures read together.</param>
    public static T OnDemand<T>(Func<T> load, List<Picture>? batch = null)
    {
        if (openBatch != null) return load();
        openBatch = batch ?? [];
        try { return load(); }
        finally { openBatch = null; }
    }

    /// <summary>Bytes that the images of all pictures take.</summary>
    public static long MemoryInUse => Assets.Loaded<Picture>()
        .Select(picture => picture.reading is { IsCompletedSuccessfully: true } ? picture.reading.Result : picture.image)
        .Sum(image => image == null ? 0 : 4L * image.Width * image.Height);

    public Vector2 Size { get; }

    /// <summary>True while the image is being read, so that drawing it now would delay a frame that somebody watches. Asking starts the reading.</summary>
    public bool IsUnderWay
    {
        get
        {
            if (!Display.IsWatched || image != null) return false;
            Expect();
            return reading is { IsCompleted: false };
        }
    }

    /// <summary>Size in units of the world, as a sprite shows it.</summary>
    public Vector2 WorldSize => Size / PixelsPerUnit;

    /// <summary>The point that is placed at the object's position: (0, 0) is the lower left corner, (1, 1) the upper right.</summary>
    public Vector2 Pivot { get; }

    /// <summary>Edges that keep their size when the picture is stretched; all 0 for a picture that stretches as a whole.</summary>
    public Margins Border { get; }

    /// <summary>
    /// How far the picture reaches beyond its body: shadows and ribbons hang over the edge of what a layout places.
    /// Negative where empty edges were cut away.
    /// </summary>
    public Margins Overhang { get; }

    /// <summary>The picture's size as a layout sees it.</summary>
    public Vector2 BodySize => Size - new Vector2(Overhang.Left + Overhang.Right, Overhang.Top + Overhang.Bottom);

    /// <summary>Where to draw the whole picture, so that its body covers this box.</summary>
    /// <param name="keepsBorders">True to keep the overhang's size where the picture has borders; else the overhang grows with the body.</param>
    public Box Around(Box body, bool keepsBorders)
    {
        var grown = keepsBorders && Border != default ? Vector2.One : body.Size / BodySize;
        return new Box(body.Min - new Vector2(Overhang.Left, Overhang.Bottom) * grown, body.Size + (Size - BodySize) * grown);
    }

    /// <summary>The area that the picture covers when its pivot lies at zero, in units of the world.</summary>
    internal Box WorldBox => new(-Pivot * WorldSize, WorldSize);

    /// <summary>The picture owns this image: it disposes it, also when another one is set.</summary>
    internal SKImage Image
    {
        get
        {
            NoteUse();
            return image ??= ReadNow();
        }
        set
        {
            placeShader?.Dispose();
            if (image != null) SpareCores.Run(image.Dispose); // freeing all pictures of a venue takes longer than a frame may
            half?.End();
            image = value;
            placeShader = null;
            half = null;
        }
    }

    /// <summary>A copy of half the width and height.</summary>
    internal Picture Half
    {
        get
        {
            var whole = Image;
            return half ??= new Picture(Halve(whole));
        }
    }

    /// <summary>A shader that shows the picture at places from 0 to 1, y up.</summary>
    internal SKShader PlaceShader
    {
        get
        {
            var shown = Image;
            var toPlaces = SKMatrix.CreateScaleTranslation(1f / shown.Width, -1f / shown.Height, 0, 1);
            return placeShader ??= shown.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Painter.Smooth, toPlaces);
        }
    }

    /// <summary>Four bytes a pixel: red, green, blue, opacity.</summary>
    internal unsafe (byte[] Pixels, int Width, int Height) ReadPixels()
    {
        var sharp = SharpImage;
        var info = new SKImageInfo(sharp.Width, sharp.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        byte[] pixels = new byte[info.BytesSize];
        fixed (byte* first = pixels) sharp.ReadPixels(info, (IntPtr)first);
        return (pixels, info.Width, info.Height);
    }

    /// <summary>Starts reading a picture that was loaded <see cref="OnDemand"/>, because it will be drawn soon.</summary>
    public void Expect()
    {
        if (batch is not { } all) return;
        BeginReading(); // before the others, because this one is wanted now
        foreach (var other in all)
            if (other.batch == all) other.BeginReading();
    }

    protected internal override void OnReleased() => FreeImage();

    void FreeImage()
    {
        reading?.ContinueWith(static late => late.Result?.Dispose(), default, TaskContinuationOptions.OnlyOnRanToCompletion, SpareCores.Shared);
        Image = null!; // mostly disposes the same image again, which does no harm
        reading = null;
        isShrunk = false;
    }

    void BeginReading(bool isWanted = false)
    {
        batch = null;
        if (!Display.IsOpen || readImage == null || IsDestroyed) return;
        reading = SpareCores.Run(() => IsDestroyed ? null! : readImage(), comesFirst: isWanted);
        readings.Add(reading);
    }

    SKImage ReadNow()
    {
        using var halt = new Halt(HaltKind.Picture, Name);
        Expect();
        return reading == null ? readImage!() : reading.GetAwaiter().GetResult();
    }
}
