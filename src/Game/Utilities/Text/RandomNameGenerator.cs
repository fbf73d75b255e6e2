namespace Lumavale.Utilities;

/// <summary>Gives simulated players first names: a number always gets the same one, on every machine.</summary>
public static class RandomNameGenerator
{
    static List<string> loadedNameList = [];

    /// <summary>Reads the names, so that the first screen that wants one needn't.</summary>
    public static void LoadNameList() => loadedNameList = Assets.Load<NamesList>("framework/names").Names;

    public static string GetRandomNameNew(int hashCode)
    {
        if (loadedNameList.Count == 0) LoadNameList();
        uint x = unchecked((uint)hashCode);
        // Mix the bits, so that small numbers don't all get the first names of the list.
        for (int i = 0; i < 9; i++)
        {
            x ^= x << 13;
            x ^= x >> 17;
            x ^= x << 5;
        }
        // The last name never comes up. This must stay so, or the rivals that players know would get other names.
        return loadedNameList[(int)((ulong)(loadedNameList.Count - 1) * x >> 32)];
    }

    [BeforeFirstScene]
    static void Init() => loadedNameList = [];
}
