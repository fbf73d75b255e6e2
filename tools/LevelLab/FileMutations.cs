using System.Collections.Concurrent;
using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>
/// Damages level files at random and reads them. Each must either still make a board, or end with an error that says what is wrong. No asset may stay loaded.
/// </summary>
public static class FileMutations
{
    /// <summary>Returns the failures, each with the number of its file. The same number makes the same file again.</summary>
    public static IReadOnlyCollection<string> Run(IReadOnlyList<Match3Level> levels, int files, int seed = 1)
    {
        // A section that ends with a goal can't be saved to a file.
        byte[][] originals = levels.Where(level => level.Sections.Length == 0).Append(SampleLevel.Create()).Select(level => level.SaveBinaryLevel()).ToArray();
        new CoreMatch3Settings { Match3AssetLoader = new LoadedKinds(Assets.LoadAll<BaseLoadableMatch3Asset>("kinds")) }.SetAsInstance();
        var failures = new ConcurrentBag<string>();
        Parallel.For(seed, seed + files, number =>
        {
            var chance = RandomStream.FromSeed((uint)number * 2654435761);
            var level = new Match3Level();
            try
            {
                level.LoadBinaryLevel(Damage(originals[chance.NextInt(originals.Length)], chance)).GetAwaiter().GetResult();
                level.UnloadBinaryLoadedCatalogAssets();
                new BoardController(level, new HiddenBoardView(), 1, tickUntilRest: false);
            }
            catch (InvalidDataException)
            {
                // This is the right end for a damaged file.
            }
            catch (Exception error)
            {
                failures.Add($"File {number}: {error}");
            }
            if (LoadedKinds.Held != 0) failures.Add($"File {number}: {LoadedKinds.Held} assets stay loaded");
        });
        return failures;
    }

    /// <summary>Changes some bytes, and may cut off the end, or remove or repeat a piece.</summary>
    public static byte[] Damage(byte[] file, RandomStream chance)
    {
        byte[] damaged = [.. file];
        for (int changes = chance.NextInt(5); changes >= 0; changes--)
            damaged[chance.NextInt(damaged.Length)] = chance.NextInt(3) switch { 0 => 0, 1 => 255, _ => (byte)chance.NextUInt() };
        int from = chance.NextInt(damaged.Length);
        int to = chance.NextInt(damaged.Length);
        return chance.NextInt(8) switch
        {
            0 => damaged[..from],
            1 => [.. damaged[..from], .. damaged[to..]],
            _ => damaged,
        };
    }
}
