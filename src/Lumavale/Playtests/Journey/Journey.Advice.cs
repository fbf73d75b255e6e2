using Lumavale.Outside;

namespace Lumavale.Playtests;

// A journey can also advise another robot, which plays itself and asks for a sensible step when it wants one.
public sealed partial class Journey
{
    /// <summary>An adviser that never tires and always wants another level.</summary>
    public static Journey Adviser(int seed)
    {
        var adviser = new Journey(int.MaxValue, seed) { timesWithoutLives = tiringLevels.Length };
        OutsideWorld.Called += adviser.itinerary.Note;
        return adviser;
    }

    /// <summary>A sensible step; null while there is nothing to do but wait.</summary>
    public IEnumerable<int>? Advise(Playtest test)
    {
        winsAtDawn = Wins; // so that it has never won enough for a day
        return Choose(test).Gesture;
    }
}
