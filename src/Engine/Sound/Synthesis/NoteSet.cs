using System.Numerics;

namespace Lumavale.Engine;

/// <summary>Notes without their octaves: a bit for each of the twelve.</summary>
readonly record struct NoteSet(int Bits)
{
    /// <summary>Semitones by which a finished sound can be played higher or lower and still be recognised. The highest makes it an eighth shorter.</summary>
    static readonly int[] Steps = [0, 1, -1, 2, -2];

    public static NoteSet Of(float semitones) => new NoteSet(1).Moved((int)MathF.Round(semitones));

    public NoteSet Moved(int semitones)
    {
        int up = (semitones % 12 + 12) % 12;
        return new((Bits << up | Bits >> 12 - up) & 0xfff);
    }

    public static NoteSet operator |(NoteSet one, NoteSet other) => new(one.Bits | other.Bits);

    /// <summary>
    /// Semitones by which these notes have to move, so that as few as possible lie a semitone beside the chord. Short ways and notes of the chord are
    /// preferred.
    /// </summary>
    public int StepInto(NoteSet chord)
    {
        int beside = (chord.Moved(1) | chord.Moved(-1)).Bits & ~chord.Bits;
        int best = 0;
        int fewest = int.MaxValue;
        foreach (int step in Steps)
        {
            int moved = Moved(step).Bits;
            int rubbing = BitOperations.PopCount((uint)(moved & beside));
            if (step == 0 && rubbing == 0) return 0; // what doesn't rub stays as it was written
            int cost = 16 * rubbing + 2 * Math.Abs(step) + BitOperations.PopCount((uint)(moved & ~chord.Bits));
            if (cost >= fewest) continue;
            best = step;
            fewest = cost;
        }
        return best;
    }
}
