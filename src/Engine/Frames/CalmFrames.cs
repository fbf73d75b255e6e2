using System.Diagnostics;

namespace Lumavale.Engine;

/// <summary>
/// Collects garbage in frames that have time left. By itself the runtime waits until some megabytes are used up, and that mostly happens in a frame that is
/// long already: one that opens a panel or ends a level. Small collections are also quicker, because less survives them and has to be moved.
/// </summary>
static class CalmFrames
{
    /// <summary>Bytes allocated since the last collection that make another one worthwhile.</summary>
    const long Enough = 1_500_000;

    /// <summary>
    /// Bytes that other threads may allocate in a frame. When they allocate more, they work on something large, and this thread might have to wait for a
    /// collection in the background.
    /// </summary>
    const long Few = 50_000;

    static readonly TimeSpan longestCalmFrame = TimeSpan.FromMilliseconds(6);

    /// <summary>Bytes allocated by all threads, by this thread, and by all threads until the last collection.</summary>
    static long allocated, allocatedHere, allocatedAtCollection;
    static int collections;

    /// <summary>Called at the end of each frame with the timestamp of its beginning.</summary>
    public static void Use(long frameStart)
    {
        long elsewhereBefore = allocated - allocatedHere;
        allocated = GC.GetTotalAllocatedBytes();
        allocatedHere = GC.GetAllocatedBytesForCurrentThread();
        long elsewhere = allocated - allocatedHere - elsewhereBefore;
        if (collections != GC.CollectionCount(0))
        {
            collections = GC.CollectionCount(0);
            allocatedAtCollection = allocated;
        }
        else if (allocated - allocatedAtCollection > Enough && elsewhere < Few && Stopwatch.GetElapsedTime(frameStart) < longestCalmFrame)
            GC.Collect(1);
    }
}
