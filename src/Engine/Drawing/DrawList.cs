namespace Lumavale.Engine;

/// <summary>All renderers that are on, in the order in which they are drawn; sorted anew only when that order may have changed.</summary>
static class DrawList
{
    static bool isSorted;

    public static void MarkUnsorted() => isSorted = false;

    internal static bool IsSorted => isSorted;
}
