namespace Lumavale.Meta;

/// <summary>How a part of a decoration comes to its place.</summary>
public enum Arrival
{
    /// <summary>Fades in while it swells: flowers.</summary>
    Bloom,
    /// <summary>From its foot: what is built.</summary>
    Grow,
    /// <summary>From above: what is put down.</summary>
    Drop,
    /// <summary>In from the left: what swims or rolls.</summary>
    Glide,
    /// <summary>With two leaps: somebody.</summary>
    Hop,
    /// <summary>Behind a shining edge: what is laid, poured or hung.</summary>
    WipeUp,
    WipeDown,
    WipeRight,
    WipeLeft,
    /// <summary>The other way round, for what stood there before.</summary>
    Leave,
}
