using System.Numerics;

namespace Lumavale.Engine;

/// <summary>How far an object stands from its rest: moved, turned, scaled and faded. Poses of several motions join into one.</summary>
readonly record struct Pose(Vector2 Move, float Turn, Vector2 Scale, float Opacity)
{
    public static Pose Rest => new(default, 0, Vector2.One, 1);

    /// <summary>The parts that are not at rest.</summary>
    public PoseParts Away => (Move == default ? 0 : PoseParts.Move) | (Turn == 0 ? 0 : PoseParts.Turn)
        | (Scale == Vector2.One ? 0 : PoseParts.Scale) | (Opacity == 1 ? 0 : PoseParts.Opacity);

    public Pose Join(in Pose other) => new(Move + other.Move, Turn + other.Turn, Scale * other.Scale, Opacity * other.Opacity);

    /// <summary>This pose, with some parts taken from the other one.</summary>
    public Pose With(PoseParts parts, in Pose other) => new(
        (parts & PoseParts.Move) != 0 ? other.Move : Move,
        (parts & PoseParts.Turn) != 0 ? other.Turn : Turn,
        (parts & PoseParts.Scale) != 0 ? other.Scale : Scale,
        (parts & PoseParts.Opacity) != 0 ? other.Opacity : Opacity);

    public static Pose Lerp(in Pose a, in Pose b, float t) =>
        new(Vector2.Lerp(a.Move, b.Move, t), float.Lerp(a.Turn, b.Turn, t), Vector2.Lerp(a.Scale, b.Scale, t), float.Lerp(a.Opacity, b.Opacity, t));
}

[Flags]
enum PoseParts : byte { None = 0, Move = 1, Turn = 2, Scale = 4, Opacity = 8, All = 15 }
