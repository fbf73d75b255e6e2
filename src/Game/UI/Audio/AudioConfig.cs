namespace Lumavale.UI;

/// <summary>Everything that the game sounds like: its own rows come first, then those of every part of the game.</summary>
public sealed class AudioConfig : AudioEvents
{
    /// <summary>All the music there is; two global parameters lead it.</summary>
    public SoundEvent? musicEvent;

    protected override void OnLoaded()
    {
        foreach (var part in Assets.LoadAllCalled<AudioEvents>("audio")) audioEvents.AddRange(part.audioEvents);
    }
}
