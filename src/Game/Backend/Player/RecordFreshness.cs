namespace Lumavale.Backend;

/// <summary>
/// What is known about a player's records here: whether they may be saved, and whether a reading still holds. Whoever adds a write tells
/// <see cref="WriteEnded"/>; a write that may have come through although it failed, <see cref="Doubt"/>.
/// </summary>
sealed class RecordFreshness
{
    int endedWrites;

    /// <summary>Until then the records are blank, and must not be written over the stored ones.</summary>
    public bool AreLoaded { get; private set; }

    /// <summary>The stored records may have changed in a way that nobody here knows of. They are read before the next save.</summary>
    public bool AreInDoubt { get; private set; }

    /// <summary>A reading that is under way may be older than this write, and is repeated.</summary>
    public void WriteEnded() => endedWrites++;

    public void Doubt()
    {
        AreInDoubt = true;
        WriteEnded();
    }

    /// <summary>Reads until no write has overtaken the reading, and takes that.</summary>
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
        (AreLoaded, AreInDoubt) = (true, false);
    }
}
