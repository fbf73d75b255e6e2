using SkiaSharp;

namespace Lumavale.Engine;

// A picture that is not drawn for long keeps only a small copy of its image. When it is wanted again, that copy stands in for the few frames
// that the reading takes: so nobody has to know which pictures may come back, and none holds up a frame when it does.
public sealed partial class Picture
{
    const int SmallestToShrink = 160 * 160;

    double lastUse = Time.UnscaledNow;
    int lastFrame = -1;
    bool isShrunk;

    /// <summary>For whoever keeps what they take from it: never the small copy.</summary>
    internal SKImage SharpImage
    {
        get
        {
            if (isShrunk) GiveUpSmallCopy();
            return Image;
        }
    }

    /// <summary>Frees most of the memory of the pictures that have not been drawn for long. It takes a moment: for when the player waits anyway.</summary>
    public static void ShrinkUnused(float forSeconds = 300)
    {
        foreach (var picture in Assets.Loaded<Picture>())
            if (Time.UnscaledNow - picture.lastUse > forSeconds) picture.Shrink();
    }

    void Shrink()
    {
        var whole = reading is { IsCompletedSuccessfully: true } ? reading.Result : isShrunk ? null : image;
        if (whole == null || whole.Width * whole.Height < SmallestToShrink) return;
        using var half = Halve(whole);
        var small = Halve(half);
        FreeImage();
        (image, isShrunk) = (small, true);
    }

    /// <summary>Each pixel is the mean of four, which a plain linear filter gives; levels for smaller sizes would take ten times as long.</summary>
    static SKImage Halve(SKImage whole)
    {
        using var half = SKSurface.Create(whole.Info.WithSize((whole.Width + 1) / 2, (whole.Height + 1) / 2));
        half.Canvas.DrawImage(whole, half.Canvas.DeviceClipBounds, new SKSamplingOptions(SKFilterMode.Linear));
        return half.Snapshot();
    }

    /// <summary>Once a frame, so that the image doesn't change in the middle of a drawing.</summary>
    void NoteUse()
    {
        if (lastFrame == Time.Frame) return;
        (lastFrame, lastUse) = (Time.Frame, Time.UnscaledNow);
        if (!isShrunk) return;
        if (reading == null) BeginReading();
        if (!Display.IsWatched || reading is not { IsCompleted: false }) GiveUpSmallCopy();
    }

    void GiveUpSmallCopy() => (Image, isShrunk) = (null!, false);
}
