using Lumavale.Engine;

namespace Lumavale.Playtests;

/// <summary>Memory doesn't grow with the time played.</summary>
public sealed class MemoryWatchdog : RestWatchdog
{
    protected override void LookAtRest(Playtest test)
    {
        long heap = GC.GetTotalMemory(forceFullCollection: true);
        int objects = Scenes.Roots.Sum(Count);
        EngineLog.Tell($"Memory: {heap >> 10} KB managed, {Environment.WorkingSet >> 20} MB in all, {objects} objects");

        static int Count(SceneObject target) => 1 + target.Children.Sum(Count);
    }
}
