namespace Lumavale.UI;

/// <summary>
/// Makes the game heard without the game knowing any sound: it only tells the bus what happens, and <see cref="AudioConfig"/> says what
/// that sounds like. It also plays the music, which follows two global parameters.
/// </summary>
public class AudioService : Component, IServiceAsync
{
    public const string MusicGameStateParameter = "GameState", MusicLTEStateParameter = "LTEState";

    public AudioConfig? audioConfig;
    /// <summary>Logs the record of each sound that is played.</summary>
    public bool logEvents;
    /// <summary>The banks that are ready before the game begins.</summary>
    public string[] autoLoadBanks = [];

    SoundInstance? musicInstance;

    public string EssentialsLoadingMessage { get; set; } = "";

    public string FinalLoadingMessage { get; set; } = "";

    /// <summary>While it is set, records make no sound.</summary>
    [NotAuthored]
    public bool MuteEvents { get; set; }

    /// <summary>The banks are loaded: there can be music.</summary>
    public readonly record struct AudioReady;

    public virtual async Task InitEssentials()
    {
        var step = new StartupStepRecorder("FMOD", "FMOD");
        ProcessAudioHookup();
        foreach (string bank in autoLoadBanks) Sounds.LoadBank(bank);
        while (Sounds.IsLoading) await Wait.NextFrame();
        EventManager.Fire(this, new AudioReady());
        step.SendComplete();
    }

    public virtual Task InitFinal() => Task.CompletedTask;

    // ---- Music ----

    /// <summary>Starts the music, unless it plays.</summary>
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

    /// <summary>The music of the place that the player is in. It goes before the game's own, which is heard in every state that no part of it is for.</summary>
    public void UpdateMusicOfPlace(MusicPart[] parts) => (audioConfig?.musicEvent as Music)?.Guests = parts;

    // ---- Records ----

    /// <summary>Of several rows for one record the first counts.</summary>
    void ProcessAudioHookup()
    {
        var heard = new HashSet<Type>();
        foreach (var item in audioConfig?.audioEvents ?? [])
        {
            if (!item.Resolve()) EngineLog.Error($"Failed to create hook for audio event {item.TypeName} {item.MiddlewareEvent}");
            else if (heard.Add(item.CachedType!)) EventManager.Listen(item.CachedType!, record => Hear(item, record));
        }
    }

    void Hear(AudioEventItem item, object record)
    {
        if (MuteEvents) return;
        // Whatever goes wrong with a sound is no concern of who told the record.
        try
        {
            if (logEvents) EngineLog.Info($"{item.MiddlewareEvent.Path} for {record.GetType().Name}");
            item.Play(record);
        }
        catch (Exception error) { EngineLog.Exception(error, $"The sound of {record.GetType().Name}"); }
    }
}
