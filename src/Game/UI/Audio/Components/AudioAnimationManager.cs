namespace Lumavale.UI;

/// <summary>
/// Plays sounds that an animation calls by name, so that the same animation can sound different on each object:
/// <c>&lt;Call At=".2" Do="#.PlayAudioEvent(lid)"/&gt;</c>. A name that isn't listed here is the path of a sound.
/// </summary>
public sealed class AudioAnimationManager : Component
{
    [Items]
    public List<AudioPositionalData> _audioPositioningData = [];

    public void PlayAudioEvent(string id)
    {
        if (_audioPositioningData.Count == 0) Sounds.Play(id, Object.Position);
        else if (GetData(id) is { } data) data.Play();
        else Sounds.Play(id, Object);
    }

    public AudioPositionalData? GetData(string id) => _audioPositioningData.Find(data => data.ID == id);
}

/// <summary>A sound, and where it comes from.</summary>
public sealed class AudioPositionalData
{
    public required string ID;
    public required SoundEvent AudioEvent;
    /// <summary>The object that the sound comes from; null for the middle of the screen.</summary>
    public SceneObject? PositioningObject;
    /// <summary>True when the sound moves with the object.</summary>
    public bool AttachToSceneObject;

    public void Play()
    {
        if (PositioningObject.Exists() && AttachToSceneObject) Sounds.Play(AudioEvent, PositioningObject);
        else Sounds.Play(AudioEvent, PositioningObject.Exists() ? PositioningObject.Position : null);
    }
}
