using System.Numerics;

namespace Lumavale.Engine;

enum TweenPathKind : byte { Straight, Shake, Punch }

/// <summary>
/// The path of a value: straight to its end, or away from its start and back. A shake goes from point to point on opposite sides of the start; a punch swings
/// through the start to both sides, ever less.
/// </summary>
readonly record struct TweenPath(TweenPathKind Kind, float Vibrato = 0, float Randomness = 0, bool FadesOut = false, uint Seed = 0)
{
    /// <summary>How far a shake or punch is from its start after a share of the time; <paramref name="strength"/> is the greatest distance.</summary>
    public Vector4 Offset(Vector4 strength, float share, float seconds)
    {
        if (share is <= 0 or >= 1) return default;
        float turns = Math.Max(2, MathF.Round(Vibrato * seconds));
        if (Kind == TweenPathKind.Punch) return strength * (MathF.Sin(share * turns * MathF.PI) * (1 - share) * (1 - share));
        float place = share * turns;
        float whole = MathF.Floor(place);
        float between = place - whole;
        between = between * between * (3 - 2 * between);
        return strength * Vector4.Lerp(Point((int)whole, turns), Point((int)whole + 1, turns), between);
    }

    Vector4 Point(int index, float count)
    {
        if (index <= 0 || index >= count) return default;
        float angle = Hash(0) * MathF.Tau + (index % 2 == 0 ? 0 : MathF.PI) + (Hash(index) * 2 - 1) * (Randomness * MathF.PI / 180);
        var (sin, cos) = MathF.SinCos(angle);
        float side = (index % 2 == 0 ? 1 : -1) * (1 - Hash(index) * Randomness / 180);
        // The third value is for shakes of a single number, which has only two directions.
        return new Vector4(cos, sin, side, 0) * (FadesOut ? 1 - index / count : 1);
    }

    float Hash(int index)
    {
        uint h = (Seed + (uint)index) * 0x9E3779B1;
        h = (h ^ h >> 15) * 0x85EBCA77;
        return (h ^ h >> 13) / (float)uint.MaxValue;
    }
}
