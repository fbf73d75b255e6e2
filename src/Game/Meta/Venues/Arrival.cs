namespace Lumavale.Meta;

/// <summary>How a part of a decoration comes to its place.</summary>
public enum Arrival
{
    /// <summary>Fades in and swells: for flowers.</summary>
    Bloom,
    /// <summary>Grows from its foot: for what is built.</summary>
    Grow,
    /// <summary>Falls from above: for what is put down.</summary>
    Drop,
    /// <summary>Slides in from the left: for what swims or rolls.</summary>
    Glide,
    /// <summary>Comes in two leaps: for people.</summary>
    Hop,
    /// <summary>Appears behind a shining edge, which here moves up: for what is laid, poured or hung.</summary>
    WipeUp,
    WipeDown,
    WipeRight,
    WipeLeft,
    /// <summary>Fades out: for what stood there before the decoration.</summary>
    Leave,
}
