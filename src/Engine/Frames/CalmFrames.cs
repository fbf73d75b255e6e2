using System.Diagnostics;

namespace Lumavale.Engine;

/// <summary>
/// Collects garbage in frames that have time left. The runtime would do so once some megabytes are used up, and that is mostly where most of them are
/// made: in the frame that opens a panel or ends a level. Little at a time is also quicker, since what stays is moved each time.
/// </summary>
static class CalmFrames
{
    /// <summary>Bytes since the last collection that are worth another.</summary>
    const long Enough = 1_500_000;

    /// <summary>Bytes that other threads make in a frame. Where it is more, they work on something large, and there may be a collection in the background to wait for.</summary>
    const long Few = 50_000;

    static readonly TimeSpan longest = TimeSpan.FromMilliseconds(6);

    static long made, madeHere, madeBefore;
    static int collections;

    /// <summary>At the end of each frame, with the time at which it began.</summary>
    public static void Use(long begun)
    {
        long elsewhere = madeHere - made;
        (made, madeHere) = (GC.GetTotalAllocatedBytes(), GC.GetAllocatedBytesForCurrentThread());
        elsewhere += made - madeHere;
        if (collections != GC.CollectionCount(0)) (collections, madeBefore) = (GC.CollectionCount(0), made);
        else if (made - madeBefore > Enough && elsewhere < Few && Stopwatch.GetElapsedTime(begun) < longest) GC.Collect(1);
    }
}
