namespace Lumavale.Engine;

public enum BankState { Unloaded, Loading, Loaded }

/// <summary>All sounds of one folder, ready to be played without delay. Sounds outside of all loaded banks are rendered when they are first played.</summary>
public sealed class SoundBank
{
    SoundEvent[] events = [];
    int loads;

    internal SoundBank(string name) => Name = name;

    /// <summary>The folder below <c>content/sound</c>.</summary>
    public string Name { get; }

    public BankState State =>
        loads == 0 ? BankState.Unloaded
        : Sounds.IsHeard && !Array.TrueForAll(events, e => e.IsRendered) ? BankState.Loading
        : BankState.Loaded;

    /// <summary>Each call needs a later <see cref="Unload"/>.</summary>
    internal void Load()
    {
        if (loads++ > 0) return;
        events = [.. Assets.LoadAll<SoundEvent>(SoundEvent.Folder + Name)];
        if (events.Length == 0) EngineLog.Error($"There are no sounds in the bank \"{Name}\"");
        if (!Sounds.IsHeard) return;
        foreach (var definition in events) definition.Render();
    }

    internal void Unload()
    {
        if (loads == 0 || --loads > 0) return;
        foreach (var definition in events) definition.Forget();
        events = [];
    }
}
