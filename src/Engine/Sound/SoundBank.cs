namespace Lumavale.Engine;

/// <summary>All sounds of one folder, ready to be played without delay. Sounds outside of all loaded banks are rendered when they are first played.</summary>
/// <param name="name">The folder below <c>content/sound</c>.</param>
sealed class SoundBank(string name)
{
    SoundEvent[] events = [];
    int loads;

    /// <summary>True while sounds are being rendered. While nobody can hear them, none are.</summary>
    public bool IsLoading => Sounds.IsHeard && !Array.TrueForAll(events, e => e.IsRendered);

    /// <summary>Each call needs a later <see cref="Unload"/>.</summary>
    public void Load()
    {
        if (loads++ > 0) return;
        events = [.. Assets.LoadAll<SoundEvent>(SoundEvent.Folder + name)];
        if (events.Length == 0) EngineLog.Error($"There are no sounds in the bank \"{name}\"");
        if (!Sounds.IsHeard) return;
        foreach (var definition in events) definition.Render();
    }

    public void Unload()
    {
        if (loads == 0 || --loads > 0) return;
        foreach (var definition in events) definition.Forget();
        events = [];
    }
}
