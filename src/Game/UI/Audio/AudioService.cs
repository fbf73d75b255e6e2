namespace Lumavale.UI;

/// <summary>
/// Plays the game's sounds and music. The game only tells the bus what happens; <see cref="AudioConfig"/> says which record plays which sound. The music
/// follows two global parameters.
/// </summary>
public class AudioService : Component, IServiceAsync
{
    /// <summary>The music's two parameters: where the player is, and the limited-time event (LTE) that they take part in.</summary>
    public const string MusicGameStateParameter = "GameState", MusicLTEStateParameter = "LTEState";

    public AudioConfig? audioConfig;
    /// <summary>True to log the record of each sound that is played.</summary>
    public bool logEvents;
    /// <summary>Banks that are loaded before the game begins.</summary>
    public string[] autoLoadBanks = [];

    SoundInstance? musicInstance;

    public string EssentialsLoadingMessage { get; set; } = "";

    public string FinalLoadingMessage { get; set; } = "";

    /// <summary>True when records play no sound.</summary>
    [NotAuthored]
    public bool MuteEvents { get; set; }

    /// <summary>Fired when the banks are loaded and music can play.</summary>
    public readonly record struct AudioReady;

    public virtual async Task InitEssentials()
    {
        var step = new StartupStepRecorder("FMOD", "FMOD"); // the name of this step in analytics
        ProcessAudioHookup();
        foreach (string bank in autoLoadBanks) Sounds.LoadBank(bank);
        while (Sounds.IsLoading) await Wait.NextFrame();
        EventManager.Fire(this, new AudioReady());
        step.SendComplete();
    }

    public virtual Task InitFinal() => Task.CompletedTask;

    // ---- Music ----

    /// <summary>Starts the music, unless it already plays.</summary>
    public void PlayMusic()
    {
        if (musicInstance is { State: SoundState.Playing }) return;
        if (audioConfig?.musicEvent is not { } music)
        {
            EngineLog.Error("The music failed to start: there is none");
            return;
        }
        musicInstance = Sounds.Create(music);
        UpdateMusicGameState("Loading");
        UpdateMusicLTEState("Default");
        var result = musicInstance.Start();
        if (result != SoundResult.Ok) EngineLog.Error($"The music failed to start: {result}");
    }

    public void UpdateMusicGameState(string label) => Sounds.Set(MusicGameStateParameter, label);

    public void UpdateMusicLTEState(string label) => Sounds.Set(MusicLTEStateParameter, label);

    /// <summary>
    /// Sets the music of the place where the player is. It is played instead of the game's own music, in the game states that it has a part for.
    /// </summary>
    public void UpdateMusicOfPlace(MusicPart[] parts) => (audioConfig?.musicEvent as Music)?.Guests = parts;

    // ---- Records ----

    /// <summary>Listens to the record of each row in the <see cref="AudioConfig"/>. When several rows name the same record, the first one counts.</summary>
    void ProcessAudioHookup()
    {
        var recordTypes = new HashSet<Type>();
        foreach (var item in audioConfig?.audioEvents ?? [])
        {
            if (!item.Resolve()) EngineLog.Error($"Failed to create hook for audio event {item.TypeName} {item.MiddlewareEvent}");
            else if (recordTypes.Add(item.CachedType!)) EventManager.Listen(item.CachedType!, record => Hear(item, record));
        }
    }

    void Hear(AudioEventItem item, object record)
    {
        if (MuteEvents) return;
        // An error in a sound must not reach the code that fired the record.
        try
        {
            if (logEvents) EngineLog.Info($"{item.MiddlewareEvent.Path} for {record.GetType().Name}");
            item.Play(record);
        }
        catch (Exception error) { EngineLog.Exception(error, $"The sound of {record.GetType().Name}"); }
    }
}
