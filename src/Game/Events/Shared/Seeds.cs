using System.Numerics;
using Lumavale.Outside;

namespace Lumavale.Events;

/// <summary>Makes one seed from two numbers (xxHash32). It is the same only within one run of the program: after the next start, rivals made from it may be others.</summary>
public static class Seeds
{
    public static int Combine(int a, int b)
    {
        uint hash = Take(Take((uint)OutsideWorld.Seed + 374761393 + 2 * sizeof(int), a), b);
        hash = (hash ^ hash >> 15) * 2246822519;
        hash = (hash ^ hash >> 13) * 3266489917;
        return (int)(hash ^ hash >> 16);

        static uint Take(uint hash, int value) => BitOperations.RotateLeft(hash + (uint)value * 3266489917, 17) * 668265263;
    }
}
