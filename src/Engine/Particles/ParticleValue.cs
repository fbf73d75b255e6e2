namespace Lumavale.Engine;

/// <summary>A number of a particle system: always the same ("3"), any between two ("2 to 4"), or a curve ("0 1 .5", see <see cref="Engine.Curve"/>).</summary>
public readonly record struct ParticleValue(float Least, float Most, Curve Curve = default)
{
    public static implicit operator ParticleValue(float value) => new(value, value);

    public static implicit operator ParticleValue(Curve curve) => new(0, 0, curve);

    public bool IsConstant => Least == Most && Curve.IsEmpty;

    /// <summary>The number itself; of a range its upper end, of a curve its last value.</summary>
    public float Constant => Curve.IsEmpty ? Most : Curve.Evaluate(Curve.End);

    /// <param name="time">Place on the curve.</param>
    /// <param name="chance">Place in the range, from 0 to 1.</param>
    public float Evaluate(float time, float chance) => Curve.IsEmpty ? Least + (Most - Least) * chance : Curve.Evaluate(time);

    public static ParticleValue Parse(string text)
    {
        if (text.Split(" to ") is [var least, var most]) return new(NumberText.Read(least), NumberText.Read(most));
        return NumberText.TryRead(text, out float value) ? value : Curve.Parse(text);
    }
}
