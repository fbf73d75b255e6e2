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

    /// <param name="to">The end value as text; null when <paramref name="along"/> gives the values.</param>
    public static FieldTrack Make(object owner, Member member, string? to, Curve along)
    {
        // Nearly all fields have one of these types. Types named here are compiled ahead; any other delays the frame in which it is first used.
        if (member.Type == typeof(float)) return new Of<float>(owner, member, to, along);
        if (member.Type == typeof(Vector2)) return new Of<Vector2>(owner, member, to, along);
        if (member.Type == typeof(Color)) return new Of<Color>(owner, member, to, along);
        try { return (FieldTrack)Activator.CreateInstance(typeof(Of<>).MakeGenericType(member.Type), owner, member, to, along)!; }
        catch (TargetInvocationException error) { throw error.InnerException!; }
    }

    sealed class Of<T> : FieldTrack
    {
        static readonly Func<T, T, float, T>? between =
            typeof(T) == typeof(float) ? (Func<T, T, float, T>)(object)(Func<float, float, float, float>)float.Lerp
            : typeof(T) == typeof(Vector2) ? (Func<T, T, float, T>)(object)(Func<Vector2, Vector2, float, Vector2>)Vector2.Lerp
            : typeof(T) == typeof(Color) ? (Func<T, T, float, T>)(object)(Func<Color, Color, float, Color>)Color.Lerp : null;
        static readonly Func<float, T>? fromNumber =
            typeof(T) == typeof(float) ? (Func<float, T>)(object)(Func<float, float>)(n => n)
            : typeof(T) == typeof(int) ? (Func<float, T>)(object)(Func<float, int>)(n => (int)MathF.Round(n))
            : typeof(T) == typeof(bool) ? (Func<float, T>)(object)(Func<float, bool>)(n => n >= .5f) : null;

        readonly object owner;
        readonly Func<object, T> get;
        readonly Action<object, T> set;
        readonly Curve along;
        readonly T? to;
        T? original, from;
        bool hasOriginal;

        public Of(object owner, Member member, string? to, Curve along)
        {
            this.owner = owner;
            this.along = along;
            get = member.Getter<T>();
            set = member.Setter<T>();
            if (!along.IsEmpty && fromNumber == null) throw new FormatException($"{member} is no number");
            if (to != null)
                this.to = (T?)(typeof(EngineObject).IsAssignableFrom(typeof(T)) ? to == "" ? null : Assets.Load(to, typeof(T)) : TextValue.Read(to, typeof(T)));
        }

        public override void Begin()
        {
            from = get(owner);
            if (!hasOriginal) (original, hasOriginal) = (from, true);
        }

        public override void Put(float share)
        {
            if (!along.IsEmpty) set(owner, fromNumber!(along.Evaluate(share)));
            else set(owner, between == null || share >= 1 ? to! : between(from!, to!, share));
        }

        public override void PutBack()
        {
            if (hasOriginal) set(owner, original!);
            hasOriginal = false;
        }
    }
}
