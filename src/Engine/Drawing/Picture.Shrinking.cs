using SkiaSharp;

namespace Lumavale.Engine;

// A picture that is not drawn for long keeps only a small copy of its image. When it is wanted again, that copy stands in for the few frames
// that the reading takes: so nobody has to know which pictures may come back, and none holds up a frame when it does.
public sealed partial class Picture
{
    const int SmallestToShrink = 160 * 160, ShrunkBy = 4;

    float lastUse = Time.UnscaledNow;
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
        var small = SmallCopy(whole, ShrunkBy);
        FreeImage();
        (image, isShrunk) = (small, true);
    }

    static SKImage SmallCopy(SKImage whole, int shrunkBy)
    {
        using var small = SKSurface.Create(whole.Info.WithSize(whole.Width / shrunkBy + 1, whole.Height / shrunkBy + 1));
        small.Canvas.DrawImage(whole, small.Canvas.DeviceClipBounds, Painter.Smooth);
        return small.Snapshot();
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
