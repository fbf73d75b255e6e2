namespace Lumavale.Engine;

/// <summary>
/// Something that the game tells a sound: a number, or one of several labels. A global one has a single value for all sounds,
/// and belongs to every sound that declares it.
/// </summary>
public sealed class SoundParameter
{
    public required string Name { get; set; }

    public float Min { get; set; }

    public float Max { get; set; } = 1;

    /// <summary>The parameter's value until the game sets it.</summary>
    public float Default { get; set; }

    /// <summary>Names for the values 0, 1, 2 ...</summary>
    public string[] Labels { get; set; } = [];

    [Authored("Global")]
    public bool IsGlobal { get; set; }

    /// <summary>Semitones of a scale within its octave: each whole number above <see cref="Min"/> raises the sound by one step of it.</summary>
    public float[] Scale { get; set; } = [];

    /// <summary>Semitones by which the sound is higher at <see cref="Max"/> than at <see cref="Min"/>; it follows the value while it plays.</summary>
    public float Bend { get; set; }

    /// <summary>Decibels by which each whole value is louder than the one before; the last one is as loud as the sound says.</summary>
    public float Growth { get; set; }

    internal float Clamp(float value)
    {
        if (Labels.Length > 0) return Math.Clamp(MathF.Round(value), 0, Labels.Length - 1);
        // Beyond the top of a scale it goes down two steps and up again: the same note again and again would sound like a drill.
        if (Scale.Length > 0 && value > Max) value = Max - 2 + MathF.Abs((value - Max) % 4 - 2);
        return MathF.Max(Min, MathF.Min(value, Max));
    }

    /// <summary>The value that a label stands for; -1 when there is no such label.</summary>
    internal int ValueOf(string label) => Array.IndexOf(Labels, label);

    internal float LevelAt(float value) => Growth * (value - (Labels.Length > 0 ? Labels.Length - 1 : Max));

    internal float BendAt(float value) => Bend == 0 ? 0 : Bend * (value - Min) / (Max - Min);

    /// <summary>Semitones by which a value raises the sound along the scale.</summary>
    internal float Climb(float value)
    {
        if (Scale.Length == 0) return 0;
        int step = (int)MathF.Round(value - Min);
        int octave = (int)MathF.Floor((float)step / Scale.Length);
        return 12 * octave + Scale[step - octave * Scale.Length];
    }
}

/// <summary>The present value of a parameter; shared by all sounds when the parameter is global. It is set on the main thread and read by the mixer.</summary>
sealed class ParameterValue(SoundParameter parameter)
{
    public readonly SoundParameter Parameter = parameter;
    public volatile float Value = parameter.Clamp(parameter.Default);
}
