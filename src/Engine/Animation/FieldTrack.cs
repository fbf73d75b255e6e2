using System.Numerics;
using System.Reflection;

namespace Lumavale.Engine;

/// <summary>Changes one field or property of one object over time, without boxing, and remembers its original value.</summary>
abstract class FieldTrack
{
    /// <summary>Takes the present value as the start.</summary>
    public abstract void Begin();

    /// <param name="share">Progress from 0 to 1. A value that can't be blended is at its end from the first call on.</param>
    public abstract void Put(float share);

    public abstract void PutBack();

    /// <param name="to">The end value as text; null when <paramref name="curve"/> gives the values.</param>
    public static FieldTrack Make(object owner, Member member, string? to, Curve curve)
    {
        // Nearly all fields have one of these types. Types named here are compiled ahead; any other delays the frame in which it is first used.
        if (member.Type == typeof(float)) return new Of<float>(owner, member, to, curve);
        if (member.Type == typeof(Vector2)) return new Of<Vector2>(owner, member, to, curve);
        if (member.Type == typeof(Color)) return new Of<Color>(owner, member, to, curve);
        try { return (FieldTrack)Activator.CreateInstance(typeof(Of<>).MakeGenericType(member.Type), owner, member, to, curve)!; }
        catch (TargetInvocationException error) { throw error.InnerException!; }
    }

    sealed class Of<T> : FieldTrack
    {
        static readonly Func<T, T, float, T>? blend =
            typeof(T) == typeof(float) ? (Func<T, T, float, T>)(object)(Func<float, float, float, float>)float.Lerp
            : typeof(T) == typeof(Vector2) ? (Func<T, T, float, T>)(object)(Func<Vector2, Vector2, float, Vector2>)Vector2.Lerp
            : typeof(T) == typeof(Color) ? (Func<T, T, float, T>)(object)(Func<Color, Color, float, Color>)Color.Lerp
            : null;
        static readonly Func<float, T>? fromNumber =
            typeof(T) == typeof(float) ? (Func<float, T>)(object)(Func<float, float>)(n => n)
            : typeof(T) == typeof(int) ? (Func<float, T>)(object)(Func<float, int>)(n => (int)MathF.Round(n))
            : typeof(T) == typeof(bool) ? (Func<float, T>)(object)(Func<float, bool>)(n => n >= .5f)
            : null;

        readonly object owner;
        readonly Func<object, T> get;
        readonly Action<object, T> set;
        readonly Curve curve;
        readonly T? end;
        T? original, start;
        bool hasOriginal;

        public Of(object owner, Member member, string? to, Curve curve)
        {
            this.owner = owner;
            this.curve = curve;
            get = member.Getter<T>();
            set = member.Setter<T>();
            if (!curve.IsEmpty && fromNumber == null) throw new FormatException($"{member} is no number");
            if (to == null) return;
            if (!typeof(EngineObject).IsAssignableFrom(typeof(T))) end = (T?)TextValue.Read(to, typeof(T));
            else if (to != "") end = (T)(object)Assets.Load(to, typeof(T));
        }

        public override void Begin()
        {
            start = get(owner);
            if (!hasOriginal) original = start;
            hasOriginal = true;
        }

        public override void Put(float share)
        {
            if (!curve.IsEmpty) set(owner, fromNumber!(curve.Evaluate(share)));
            else set(owner, blend == null || share >= 1 ? end! : blend(start!, end!, share));
        }

        public override void PutBack()
        {
            if (hasOriginal) set(owner, original!);
            hasOriginal = false;
        }
    }
}
