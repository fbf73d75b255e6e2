using System.Numerics;

namespace Lumavale.Engine;

public enum ParticleShapeKind
{
    Point,
    /// <summary>Anywhere inside; a ring takes the edge only.</summary>
    Circle, Ring,
    /// <summary>Anywhere inside a width and a height.</summary>
    Box,
    /// <summary>Horizontal, with a length.</summary>
    Line,
}

/// <summary>Where particles begin, around the emitter: "point", "circle .3" and "ring .5" (the radius), "box 2 .5", "line 3"; lengths in cells.</summary>
public readonly record struct ParticleShape(ParticleShapeKind Kind, Vector2 Size)
{
    public static ParticleShape Parse(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float[] numbers = words[1..].Select(w => NumberText.Read(w)).ToArray();
        var size = numbers switch { [] => default, [var n] => new Vector2(n), _ => new Vector2(numbers[0], numbers[1]) };
        return new ParticleShape(Enum.Parse<ParticleShapeKind>(words[0], ignoreCase: true), size);
    }

    /// <param name="around">Angle as a share of a whole turn.</param>
    internal Vector2 RandomPlace(float around)
    {
        switch (Kind)
        {
            case ParticleShapeKind.Circle or ParticleShapeKind.Ring:
                float shareOfRadius = Kind == ParticleShapeKind.Ring ? 1 : MathF.Sqrt(Chance.Value);
                var (sin, cos) = MathF.SinCos(around * MathF.Tau);
                return Size * shareOfRadius * new Vector2(cos, sin);
            case ParticleShapeKind.Box: return Size * new Vector2(Chance.Value - .5f, Chance.Value - .5f);
            case ParticleShapeKind.Line: return new Vector2(Size.X * (Chance.Value - .5f), 0);
            default: return default;
        }
    }
}
