using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// An image with what its drawing says about its use. Lengths are in the units of the design (pixels of a 1080 x 1920 screen), however many
/// pixels the image has. The image is read in the background once the picture is loaded; drawing waits for it if need be.
/// </summary>
public sealed partial class Picture : Asset
{
    /// <summary>So many pixels of the design make one unit of the world, where sprites live.</summary>
    public const float PixelsPerUnit = PictureInfo.PixelsPerUnit;

    /// <summary>Some may have ended already.</summary>
    static readonly List<Task<SKImage>> underWay = [];

    /// <summary>Gathers what is loaded within <see cref="OnDemand"/>.</summary>
    static List<Picture>? openBatch;

    readonly Func<SKImage>? read;
    List<Picture>? batch;
    Task<SKImage>? reading;
    SKImage? image;
    SKShader? placeShader;
    Picture? half;

    /// <param name="isWanted">It is drawn as soon as it is there: it need not wait for all that may be drawn later.</param>
    internal Picture(PictureInfo info, Func<SKImage>? read, bool isWanted = false)
    {
        (Size, Pivot, Border, Overhang, this.read) = (info.Size, info.Pivot, info.Border, info.Overhang, read);
        if (openBatch != null && read != null) (batch = openBatch).Add(this);
        else BeginReading(isWanted);
    }

    internal Picture(SKImage image) : this(new PictureInfo { Key = "", File = "", Size = new Vector2(image.Width, image.Height) }, null) => this.image = image;

    /// <summary>The picture in an image file (PNG, JPEG, WebP), one of its pixels for each of the design; for images that come while the game runs.</summary>
    public static Picture Read(byte[] file) => new(ImageFile.Read(SKData.CreateCopy(file)));

    /// <summary>Ends when all pictures that are loaded by now can be drawn without a halt; for whoever keeps a screen covered until then.</summary>
    public static Task WhenRead()
    {
        // A run that is to be repeated must not depend on how many were quick enough.
        if (MainThread.CollectsWorkers)
            using (new Halt(HaltKind.Workers)) Task.WaitAll(underWay);
        underWay.RemoveAll(static reading => reading.IsCompleted);
        return Worker.Collect(Task.WhenAll(underWay));
    }

    /// <summary>For what is seldom shown: the pictures that come with it cost neither time nor memory until one of them is drawn. Then all are read.</summary>
    /// <param name="batch">Those of several calls that belong together.</param>
    public static T OnDemand<T>(Func<T> load, List<Picture>? batch = null)
    {
        if (openBatch != null) return load();
        openBatch = batch ?? [];
        try { return load(); }
        finally { openBatch = null; }
    }

    /// <summary>By all pictures that have been read, in bytes.</summary>
    public static long MemoryInUse => Assets.Loaded<Picture>()
        .Select(picture => picture.reading is { IsCompletedSuccessfully: true } ? picture.reading.Result : picture.image)
        .Sum(image => image == null ? 0 : 4L * image.Width * image.Height);

    public Vector2 Size { get; }

    /// <summary>To draw it now would hold up a frame that somebody watches. Who asks wants to draw it, so the reading has begun.</summary>
    public bool IsUnderWay
    {
        get
        {
            if (!Display.IsWatched || image != null) return false;
            Expect();
            return reading is { IsCompleted: false };
        }
    }

    /// <summary>As large as a sprite shows it.</summary>
    public Vector2 WorldSize => Size / PixelsPerUnit;

    /// <summary>The point that lies on the object's position, as shares from the lower left.</summary>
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
    /// <param name="keepsBorders">What hangs over beside a border keeps its size like the border; else it grows with the body.</param>
    public Box Around(Box body, bool keepsBorders)
    {
        var grown = keepsBorders && Border != default ? Vector2.One : body.Size / BodySize;
        return new Box(body.Min - new Vector2(Overhang.Left, Overhang.Bottom) * grown, body.Size + (Size - BodySize) * grown);
    }

    /// <summary>What it covers when its pivot lies at zero, in units of the world.</summary>
    internal Box WorldBox => new(-Pivot * WorldSize, WorldSize);

    /// <summary>Owned by the picture. Setting it replaces what is seen.</summary>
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
            if (image != null) SpareCores.Run(image.Dispose); // a venue's pictures take longer to give back than a frame may
            half?.End();
            (image, placeShader, half) = (value, null, null);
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

    /// <summary>The picture spread over places from 0 to 1, y up.</summary>
    internal SKShader PlaceShader
    {
        get
        {
            var shown = Image;
            return placeShader ??= shown.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Painter.Smooth, SKMatrix.CreateScaleTranslation(1f / shown.Width, -1f / shown.Height, 0, 1));
        }
    }

    /// <summary>Four bytes a pixel: red, green, blue, opacity.</summary>
    internal unsafe (byte[] Pixels, int Width, int Height) ReadPixels()
    {
        var info = new SKImageInfo(SharpImage.Width, SharpImage.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        byte[] pixels = new byte[info.BytesSize];
        fixed (byte* first = pixels) Image.ReadPixels(info, (IntPtr)first);
        return (pixels, info.Width, info.Height);
    }

    /// <summary>It will be drawn soon: if it was loaded <see cref="OnDemand"/>, the reading begins.</summary>
    public void Expect()
    {
        if (batch is not { } all) return;
        BeginReading();
        foreach (var other in all)
            if (other.batch == all) other.BeginReading();
    }

    protected internal override void OnReleased() => FreeImage();

    void FreeImage()
    {
        reading?.ContinueWith(static late => late.Result?.Dispose(), default, TaskContinuationOptions.OnlyOnRanToCompletion, SpareCores.Shared);
        (Image, reading, isShrunk) = (null!, null, false);
    }

    void BeginReading(bool isWanted = false)
    {
        batch = null;
        if (Display.IsOpen && read != null && !IsDestroyed) underWay.Add(reading = SpareCores.Run(() => IsDestroyed ? null! : read(), comesFirst: isWanted));
    }

    SKImage ReadNow()
    {
        using var halt = new Halt(HaltKind.Picture, Name);
        Expect();
        return reading == null ? read!() : reading.GetAwaiter().GetResult();
    }
}
