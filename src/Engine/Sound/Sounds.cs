using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// Everything that is heard. Sounds are named by their path: <c>Sounds.Play("event:/board/match", ("Step", 3))</c>.
/// With a sound card (<see cref="OpenDevice"/>) they are mixed on a thread of their own. Without one nothing is rendered, but every sound
/// starts, lasts and ends with the frames of the game. Main thread only.
/// </summary>
public static class Sounds
{
    public static SoundBus Master { get; } = new();
    public static SoundBus Music { get; } = new(Master);
    public static SoundBus Effects { get; } = new(Master);

    static readonly Mixer mixer = new(Master, Music, Effects);
    static readonly Dictionary<string, SoundBank> banks = [];
    static readonly Dictionary<string, ParameterValue> globals = [];
    static SoundDevice? device;
    static double surplusSoundFrames;
    static readonly float[] mixBuffer = new float[2048];

    /// <summary>Index of the heap of pinned arrays in the collector's figures, after the generations and the heap of large objects.</summary>
    const int PinnedHeap = 4;

    /// <summary>True to log each sound that starts, with its parameters.</summary>
    public static bool IsLogged { get; set; }

    /// <summary>Bytes of all rendered sounds when garbage was last collected: the size of the heap of pinned arrays, which holds hardly anything else.</summary>
    public static long MemoryInUse => GC.GetGCMemoryInfo().GenerationInfo[PinnedHeap].SizeAfterBytes;

    // ---- Playing ----

    /// <summary>Starts a sound and releases it. Null, with a line in the log, when there is no such event.</summary>
    public static SoundInstance? Play(string path, params ReadOnlySpan<(string Parameter, float Value)> parameters)
    {
        var instance = Create(path);
        foreach (var (parameter, value) in parameters) instance?.Set(parameter, value);
        return StartAndRelease(instance);
    }

    /// <summary>Starts a sound that comes from a place.</summary>
    public static SoundInstance? Play(string path, Vector2 at)
    {
        var instance = Create(path);
        if (instance != null) instance.Position = at;
        return StartAndRelease(instance);
    }

    /// <summary>Starts a sound that stays with an object.</summary>
    public static SoundInstance? Play(string path, SceneObject with)
    {
        var instance = Create(path);
        if (instance != null) instance.Follows = with;
        return StartAndRelease(instance);
    }

    /// <inheritdoc cref="Play(string, Vector2)"/>
    public static SoundInstance Play(SoundEvent definition, Vector2? at = null)
    {
        var instance = Create(definition);
        instance.Position = at;
        return StartAndRelease(instance)!;
    }

    /// <inheritdoc cref="Play(string, SceneObject)"/>
    public static SoundInstance Play(SoundEvent definition, SceneObject with)
    {
        var instance = Create(definition);
        instance.Follows = with;
        return StartAndRelease(instance)!;
    }

    /// <summary>An instance to set up and hold on to; null, with a line in the log, when there is no such event.</summary>
    public static SoundInstance? Create(string path)
    {
        if (Find(path) is { } found) return Create(found);
        EngineLog.Error($"There is no sound {path}");
        return null;
    }

    public static SoundInstance Create(SoundEvent definition) => new(definition, [.. definition.Parameters.Select(ValueOf)]);

    /// <summary>The event with this path; null when there is none.</summary>
    public static SoundEvent? Find(string path)
    {
        const string scheme = "event:/";
        string key = path.StartsWith(scheme) ? SoundEvent.Folder + path[scheme.Length..] : path;
        return Assets.TryLoad<SoundEvent>(key);
    }

    static SoundInstance? StartAndRelease(SoundInstance? instance)
    {
        instance?.Start();
        instance?.Release();
        return instance;
    }

    // ---- Parameters ----

    /// <summary>Sets a global parameter. It exists once a sound that declares it was loaded.</summary>
    public static SoundResult Set(string parameter, float value) =>
        globals.TryGetValue(parameter, out var global) ? Set([global], parameter, value) : SoundResult.NoSuchParameter;

    /// <inheritdoc cref="Set(string, float)"/>
    public static SoundResult Set(string parameter, string label) =>
        globals.TryGetValue(parameter, out var global) ? Set([global], parameter, label) : SoundResult.NoSuchParameter;

    internal static SoundResult Set(ParameterValue[] values, string parameter, float value)
    {
        if (Array.Find(values, v => v.Parameter.Name == parameter) is not { } found) return SoundResult.NoSuchParameter;
        found.Value = found.Parameter.Clamp(value);
        return SoundResult.Ok;
    }

    internal static SoundResult Set(ParameterValue[] values, string parameter, string label)
    {
        if (Array.Find(values, v => v.Parameter.Name == parameter) is not { } found) return SoundResult.NoSuchParameter;
        int value = found.Parameter.ValueOf(label);
        if (value < 0) return SoundResult.NoSuchLabel;
        found.Value = value;
        return SoundResult.Ok;
    }

    internal static void Declare(SoundParameter[] parameters)
    {
        foreach (var parameter in parameters.Where(p => p.IsGlobal)) globals.TryAdd(parameter.Name, new ParameterValue(parameter));
    }

    static ParameterValue ValueOf(SoundParameter parameter) => parameter.IsGlobal ? globals[parameter.Name] : new ParameterValue(parameter);

    // ---- Buses and banks ----

    /// <summary>Renders all sounds of a folder below <c>content/sound</c> in the background. Each call needs a later <see cref="UnloadBank"/>.</summary>
    public static SoundBank LoadBank(string name)
    {
        if (!banks.TryGetValue(name, out var bank))
        {
            bank = new SoundBank(name);
            banks[name] = bank;
        }
        bank.Load();
        return bank;
    }

    public static void UnloadBank(string name)
    {
        if (banks.TryGetValue(name, out var bank)) bank.Unload();
    }

    /// <summary>True while a bank is not ready yet.</summary>
    public static bool IsLoading => banks.Values.Any(bank => bank.State == BankState.Loading);

    // ---- Where the sound goes ----

    /// <summary>
    /// Raised for every piece of the finished mix, left and right in turn at 48 kHz, on the thread that mixes it. With a listener, a game without a sound
    /// card renders its sounds, too.
    /// </summary>
    public static event Action<ReadOnlySpan<float>>? Mixed;

    /// <summary>Held while a piece is mixed, and by all code that changes what plays.</summary>
    internal static Lock Gate => mixer.Gate;

    /// <summary>True when something takes the mix, so that rendering it is worthwhile.</summary>
    internal static bool IsHeard => IsLive || Mixed != null;

    /// <summary>True when a sound card takes the mix, which can't wait for anything.</summary>
    internal static bool IsLive => device != null;

    /// <summary>Plays on the sound card from now on. Where there is none, sounds go on with the frames of the game, unheard.</summary>
    /// <param name="isMute">True to play on a dummy card, which every machine has: it takes the mix at the same pace, and drops it.</param>
    public static void OpenDevice(bool isMute = false) => device ??= SoundDevice.Open(Read, isMute);

    public static void CloseDevice()
    {
        device?.Dispose();
        device = null;
    }

    /// <summary>Writes all that is heard to a WAV file until the result is disposed.</summary>
    public static IDisposable Record(string file) => new WaveFile(file);

    internal static void Start(SoundInstance instance)
    {
        var source = instance.Open();
        if (IsLogged) EngineLog.Tell($"Sound {instance}");
        if (IsHeard) source.MakeReady();
        lock (Gate)
        {
            int index = mixer.Playing.IndexOf(instance);
            if (index >= 0) mixer.Playing[index] = instance.Leave();
            if (instance.Event is SoundEffect effect) MakeRoom(effect);
            instance.Begin(source, mixer.CrowdGain, mixer.Chord);
            mixer.Playing.Add(instance);
        }
    }

    /// <summary>On which side of the picture a place lies: -1 is its left edge, 1 its right.</summary>
    internal static float PanOf(Vector2 position) =>
        Camera.Main?.View is { } view ? Math.Clamp((position.X - view.Center.X) / view.Width * 2, -1, 1) : 0;

    static void MakeRoom(SoundEffect effect)
    {
        int count = 0;
        for (int i = mixer.Playing.Count - 1; i >= 0; i--)
        {
            var other = mixer.Playing[i];
            if (other.State != SoundState.Playing || other.Event != effect) continue;
            count++;
            if (count >= effect.AtOnce) other.Stop(softly: false);
        }
    }

    static void Read(Span<float> output)
    {
        mixer.Read(output);
        Mixed?.Invoke(output);
    }

    [BeforeFirstScene]
    static void Reset()
    {
        lock (Gate) mixer.Playing.Clear();
        foreach (var bus in (ReadOnlySpan<SoundBus>)[Master, Music, Effects]) bus.Reset();
        banks.Clear();
        globals.Clear();
        IsLogged = false;
        surplusSoundFrames = 0;
    }

    /// <summary>Called once a frame, when everything has its place.</summary>
    internal static void Step()
    {
        // No frame waits for the mixer: the next one will do as well.
        if (Gate.TryEnter())
        {
            try { foreach (var instance in mixer.Playing) instance.Step(); }
            finally { Gate.Exit(); }
        }
        if (IsLive) return;

        surplusSoundFrames += Time.UnscaledDelta * (double)SoundBuffer.Rate;
        int soundFrames = (int)surplusSoundFrames;
        surplusSoundFrames -= soundFrames;
        if (!IsHeard) mixer.Skip(soundFrames);
        else
            while (soundFrames > 0)
            {
                int count = Math.Min(soundFrames, mixBuffer.Length / 2);
                Read(mixBuffer.AsSpan(0, 2 * count));
                soundFrames -= count;
            }
    }
}
