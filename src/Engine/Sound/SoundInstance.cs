using System.Numerics;

namespace Lumavale.Engine;

public enum SoundState { Stopped, Playing, Stopping }

/// <summary>
/// One playing of a <see cref="SoundEvent"/>: set its parameters, start it, stop it softly or at once. Once released it lives only as long
/// as it is heard. Main thread only.
/// </summary>
public sealed class SoundInstance
{
    /// <summary>Seconds for fading out a sound that is stopped at once, or it would click.</summary>
    const float ShortestFade = .006f;

    const float SecondsToWaitForEffect = .25f;

    readonly ParameterValue[] values;
    SoundSource? source;
    volatile SoundState state;
    float currentVolume, pan, fade = 1, fadeStep, secondsWaited, duckGain = 1, crowdGain = 1;
    double time;
    string? loggedPart;

    internal SoundInstance(SoundEvent definition, ParameterValue[] values) => (Event, this.values) = (definition, values);

    public SoundEvent Event { get; }

    public SoundState State => state;

    /// <summary>Seconds since the start, without pauses.</summary>
    public float Time => (float)time;

    /// <summary>Key of the music's part that is played now; null for an effect.</summary>
    public string? Part => source?.PartName;

    public bool IsPaused { get; set; }

    /// <summary>1 is the volume that the author gave it.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>2 is an octave higher and twice as fast; music ignores it.</summary>
    public float Pitch { get; set => field = Math.Clamp(value, .1f, 10); } = 1;

    /// <summary>Where in the world it comes from; null for the middle of the picture. See <see cref="SoundEvent.Spread"/>.</summary>
    public Vector2? Position { get; set; }

    /// <summary>The object from which the sound comes, wherever it moves.</summary>
    public SceneObject? Follows { get; set; }

    public bool IsReleased { get; private set; }

    /// <summary>Begins, or begins anew.</summary>
    public SoundResult Start()
    {
        if (IsReleased && state == SoundState.Stopped) return SoundResult.Released;
        Sounds.Start(this);
        return SoundResult.Ok;
    }

    /// <param name="softly">True to let it fade out (<see cref="SoundEvent.FadeOut"/>), false to end it at once.</param>
    public SoundResult Stop(bool softly = true)
    {
        lock (Sounds.Gate) // it may be ending by itself just now
        {
            if (state == SoundState.Stopped) return SoundResult.Ok;
            fadeStep = 1 / MathF.Max(ShortestFade, softly ? Event.FadeOut : 0);
            state = softly ? SoundState.Stopping : SoundState.Stopped;
        }
        return SoundResult.Ok;
    }

    /// <summary>Says that nobody will start it again. What still plays goes on to its end.</summary>
    public void Release() => IsReleased = true;

    public SoundResult Set(string parameter, float value) => Sounds.Set(values, parameter, value);

    public SoundResult Set(string parameter, string label) => Sounds.Set(values, parameter, label);

    public override string ToString() => Event.Path + string.Concat(values.Select(value =>
        $" {value.Parameter.Name}={(value.Parameter.Labels.Length > 0 ? value.Parameter.Labels[(int)value.Value] : value.Value)}"));

    // ---- The mixer's side ----

    internal bool IsHeld => IsPaused || Event.Bus.HoldsSounds;

    /// <summary>The volume that this sound leaves to the music.</summary>
    internal float DuckGain => source!.IsLoud ? duckGain : 1;

    internal NoteSet Chord => source!.Chord;

    /// <summary>What it will play with the parameters as they are now.</summary>
    internal SoundSource Open() => Event.Open(values);

    /// <summary>Splits off what still plays, and fades that out at once, because this instance begins anew.</summary>
    internal SoundInstance Leave()
    {
        var rest = (SoundInstance)MemberwiseClone();
        rest.state = SoundState.Stopped;
        rest.fadeStep = 1 / ShortestFade;
        return rest;
    }

    /// <param name="gainInCrowd">See <see cref="Mixer.CrowdGain"/>; only effects follow it.</param>
    /// <param name="chord">The notes that the music plays.</param>
    internal void Begin(SoundSource next, float gainInCrowd, NoteSet chord)
    {
        source = next;
        crowdGain = 1;
        if (Event is SoundEffect { Loop: 0 }) // a loop outlasts the other effects, and the chord
        {
            if (Event.Duck == 0) crowdGain = gainInCrowd;
            if (!Event.HasStage) source.Join(chord);
        }
        duckGain = Decibel.ToGain(-Event.Duck);
        state = SoundState.Playing;
        time = 0;
        fade = 1;
        fadeStep = 0;
        secondsWaited = 0;
        Step();
        // A loop is faded in, as its start contains the end of the round before.
        currentVolume = Event is SoundEffect { Loop: > 0 } ? 0 : Volume * crowdGain;
    }

    /// <summary>Follows the game's objects and parameters; called once a frame.</summary>
    internal void Step()
    {
        source?.Step();
        if (Sounds.IsLogged && Part != loggedPart)
        {
            loggedPart = Part;
            EngineLog.Tell($"Sound {this}: {loggedPart}");
        }
        if (Follows.Exists()) Position = Follows.Position;
        pan = Position is { } position ? Sounds.PanOf(position) * Event.Spread : 0;
    }

    /// <summary>Adds the next frames to a bus; without a bus only time passes. False once it has ended.</summary>
    /// <param name="ownLeft">Memory for the sound alone; so is <paramref name="ownRight"/>.</param>
    internal bool Advance(Span<float> busLeft, Span<float> busRight, Span<float> ownLeft, Span<float> ownRight, int frames)
    {
        bool isSilent = busLeft.IsEmpty;
        bool isHeld = IsHeld;
        if (isHeld && (isSilent || currentVolume == 0)) return true;
        if (!isSilent && Sounds.IsLive && !source!.IsReady) return KeepWaiting(frames);

        ownLeft.Clear();
        ownRight.Clear();
        bool goesOn = source!.Advance(ownLeft, ownRight, frames, Pitch);
        time += (double)frames / SoundBuffer.Rate;
        fade -= fadeStep * frames / SoundBuffer.Rate;

        float wanted = isHeld ? 0 : Volume * crowdGain * MathF.Max(0, fade) * MathF.Max(0, fade);
        float step = (wanted - currentVolume) / frames;
        float toLeft = SoundBuffer.PanGain(-pan);
        float toRight = SoundBuffer.PanGain(pan);
        for (int i = 0; i < busLeft.Length; i++)
        {
            currentVolume += step;
            busLeft[i] += ownLeft[i] * currentVolume * toLeft;
            busRight[i] += ownRight[i] * currentVolume * toRight;
        }
        currentVolume = wanted;
        if (goesOn && fade > 0) return true;
        state = SoundState.Stopped;
        return false;
    }

    /// <summary>
    /// Waits for a sound that is still being rendered. An effect that comes too late is dropped, because what it belongs to is over; a loop or a fanfare is
    /// still wanted. False once the sound is dropped.
    /// </summary>
    bool KeepWaiting(int frames)
    {
        secondsWaited += (float)frames / SoundBuffer.Rate;
        if (fadeStep == 0 && (secondsWaited < SecondsToWaitForEffect || Event is not SoundEffect { Loop: 0, HasStage: false })) return true;
        state = SoundState.Stopped;
        return false;
    }
}
