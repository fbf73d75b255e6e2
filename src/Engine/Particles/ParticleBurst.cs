namespace Lumavale.Engine;

/// <summary>Particles that come all at once. Authors write a count ("7", "3 to 5"), with a time if it isn't the start ("3 to 5 at .2").</summary>
public sealed class ParticleBurst
{
    /// <summary>Seconds after the start of each round.</summary>
    public float Time { get; set; }

    public ParticleValue Count { get; set; }

    public static ParticleBurst Parse(string text)
    {
        string[] parts = text.Split(" at ");
        return new ParticleBurst { Count = ParticleValue.Parse(parts[0]), Time = parts.Length == 1 ? 0 : NumberText.Read(parts[1]) };
    }

    /// <summary>A count for one burst; fractions are dropped from a constant and rounded otherwise.</summary>
    internal int RandomCount() => Count.IsConstant ? (int)Count.Constant : (int)MathF.Round(Count.Evaluate(Chance.Value, Chance.Value));
}
