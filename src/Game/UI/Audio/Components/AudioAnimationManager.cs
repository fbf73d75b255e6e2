namespace Lumavale.UI;

/// <summary>
/// Lets an animator call for sounds by name, so that one animation sounds different on each object that plays it:
/// <c>&lt;Call At=".2" Do="#.PlayAudioEvent(lid)"/&gt;</c>. A name without data here is the path of an event.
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
    /// <summary>None: the middle of the picture.</summary>
    public SceneObject? PositioningObject;
    /// <summary>The sound moves on with the object.</summary>
    public bool AttachToSceneObject;

    public void Play()
    {
        if (PositioningObject.Exists() && AttachToSceneObject) Sounds.Play(AudioEvent, PositioningObject);
        else Sounds.Play(AudioEvent, PositioningObject.Exists() ? PositioningObject.Position : null);
    }
}
