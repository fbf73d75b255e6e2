namespace Lumavale.UI;

/// <summary>All sounds of the game: first its own rows, then the <see cref="AudioEvents"/> of every part of the game.</summary>
public sealed class AudioConfig : AudioEvents
{
    /// <summary>All the music of the game. Two global parameters choose what is heard of it.</summary>
    public SoundEvent? musicEvent;

    protected override void OnLoaded()
    {
        foreach (var part in Assets.LoadAllCalled<AudioEvents>("audio")) audioEvents.AddRange(part.audioEvents);
    }
}
