namespace Lumavale.Backend;

/// <summary>
/// Knows whether the player's records may be saved, and whether a reading of them is still up to date. Call <see cref="WriteEnded"/> after each write, and
/// <see cref="Doubt"/> after one that failed and may have been carried out all the same.
/// </summary>
sealed class RecordFreshness
{
    int endedWrites;

    /// <summary>False until the records have been read. They are blank until then, and must not replace the stored ones.</summary>
    public bool AreLoaded { get; private set; }

    /// <summary>True when the stored records may have changed without the game's knowledge. They are read before the next save.</summary>
    public bool AreInDoubt { get; private set; }

    /// <summary>Notes that a write has ended. A reading that is under way may be older, and is repeated.</summary>
    public void WriteEnded() => endedWrites++;

    public void Doubt()
    {
        AreInDoubt = true;
        WriteEnded();
    }

    /// <summary>Reads the records, again if a write has ended meanwhile, and hands them to <paramref name="take"/>.</summary>
    public async Task Renew<T>(Func<Task<T>> read, Action<T> take)
    {
        T stored;
        int before;
        do
        {
            before = endedWrites;
            stored = await read();
        }
        while (before != endedWrites);
        take(stored);
        AreLoaded = true;
        AreInDoubt = false;
    }
}
