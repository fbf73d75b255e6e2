using SkiaSharp;

namespace Lumavale.Engine;

// A picture that has not been drawn for long keeps only a small copy of its image. When it is drawn again, the copy is shown for the few frames that reading
// the image takes. So no frame has to wait for it.
public sealed partial class Picture
{
    const int SmallestToShrink = 160 * 160;

    double lastUse = Time.UnscaledNow;
    int lastFrame = -1;
    bool isShrunk;

    /// <summary>The image in full size, never the small copy: for callers that keep what they read from it.</summary>
    internal SKImage SharpImage
    {
        get
        {
            if (isShrunk) GiveUpSmallCopy();
            return Image;
        }
    }

    /// <summary>
    /// Frees most of the memory of pictures that have not been drawn for this long. It takes a moment, so call it when the player waits anyway.
    /// </summary>
    public static void ShrinkUnused(float forSeconds = 300)
    {
        foreach (var picture in Assets.Loaded<Picture>())
            if (Time.UnscaledNow - picture.lastUse > forSeconds) picture.Shrink();
    }

    void Shrink()
    {
        var whole = reading is { IsCompletedSuccessfully: true } ? reading.Result
            : isShrunk ? null
            : image;
        if (whole == null || whole.Width * whole.Height < SmallestToShrink) return;
        using var half = Halve(whole);
        var small = Halve(half);
        FreeImage();
        image = small;
        isShrunk = true;
    }

    /// <summary>
    /// A copy of half the width and height. A plain linear filter makes each pixel the mean of four; one with mipmaps would take ten times as long.
    /// </summary>
    static SKImage Halve(SKImage whole)
    {
        using var half = SKSurface.Create(whole.Info.WithSize((whole.Width + 1) / 2, (whole.Height + 1) / 2));
        half.Canvas.DrawImage(whole, half.Canvas.DeviceClipBounds, new SKSamplingOptions(SKFilterMode.Linear));
        return half.Snapshot();
    }

    /// <summary>
    /// Notes that the picture is drawn, and replaces the small copy once the image is read. This happens at most once a frame, so that the image doesn't
    /// change within one.
    /// </summary>
    void NoteUse()
    {
        if (lastFrame == Time.Frame) return;
        lastFrame = Time.Frame;
        lastUse = Time.UnscaledNow;
        if (!isShrunk) return;
        if (reading == null) BeginReading();
        if (!Display.IsWatched || reading is not { IsCompleted: false }) GiveUpSmallCopy();
    }

    /// <summary>From now on <see cref="Image"/> is the full one, and waits for it if need be. That is no harm in a frame that nobody watches.</summary>
    void GiveUpSmallCopy() => (Image, isShrunk) = (null!, false);
}
