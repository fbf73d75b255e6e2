using System.Numerics;

namespace Lumavale.Meta;

/// <summary>Plays an <see cref="Arrival"/> in a sequence. The part is switched off before it has arrived and after it has left.</summary>
sealed class ArrivalProperty : AnimationProperty
{
    /// <param name="Way">How far from its place the part is when <paramref name="Move"/> is 1, in pixels; for a wipe, its direction.</param>
    /// <param name="Lands">The share of <paramref name="Seconds"/> after which the part's sound begins.</param>
    sealed record Look(float Seconds, Curve Opacity, Curve Width, Curve Height, Curve Move = default, Vector2 Way = default, float Lands = 0);

    static readonly Curve one = Curve.Constant(1), quickFadeIn = Curve.Parse("0:0 .25:1 1:1");

    static readonly Dictionary<Arrival, Look> looks = new()
    {
        [Arrival.Bloom] = new(.4f, Curve.Parse("0:0 .6:1 1:1"), Curve.Parse(".92 1.03 1"), Curve.Parse(".86 1.07 1")),
        [Arrival.Grow] = new(.45f, quickFadeIn, Curve.Parse("0:.9 .5:.96 .75:1.03 1:1"), Curve.Parse("quick 0:.2 .5:1.1 .75:.96 1:1"), Lands: .2f),
        [Arrival.Drop] = new(.5f, quickFadeIn, Curve.Parse("0:1 .5:.98 .64:1.05 1:1"), Curve.Parse("0:1 .5:1.03 .64:.9 .82:1.02 1:1"),
            Curve.Parse("0:1/0 .52:0/-4/0 1:0"), new(0, 110), .45f),
        [Arrival.Glide] = new(.8f, Curve.Parse("0:0 .45:1 1:1"), one, one, Curve.Parse("quick 1 0"), new(-60, 0)),
        [Arrival.Hop] = new(.9f, quickFadeIn, Curve.Parse("quick 0:.3 .3:.95 .5:1.08 .7:.98 1:1"), Curve.Parse("quick 0:.3 .3:1.1 .5:.88 .7:1.04 .9:.95 1:1"),
            Curve.Parse("0:0/6 .25:1 .48:0/-6/0 .54:0/0/3 .72:.35 .88:0/-3/0 1:0"), new(0, 60)),
        [Arrival.WipeUp] = new(.55f, one, one, one, Way: Vector2.UnitY),
        [Arrival.WipeDown] = new(.55f, one, one, one, Way: -Vector2.UnitY),
        [Arrival.WipeRight] = new(.55f, one, one, one, Way: Vector2.UnitX),
        [Arrival.WipeLeft] = new(.55f, one, one, one, Way: -Vector2.UnitX),
        [Arrival.Leave] = new(.35f, Curve.Parse("1 1 0"), one, Curve.Parse("1 1.03 .9")),
    };

    readonly SceneObject foot;
    readonly Sprite sprite;
    readonly Vector2 home;
    readonly Look look;
    readonly bool isLeaving;
    readonly Material? wipe;

    public ArrivalProperty(Arrival arrival, SceneObject foot, Sprite sprite)
    {
        this.foot = foot;
        this.sprite = sprite;
        home = foot.LocalPosition;
        look = looks[arrival];
        isLeaving = arrival == Arrival.Leave;
        Duration = look.Seconds;
        if (look.Way == default || !look.Move.IsEmpty) return;
        wipe = Assets.Load<Material>("venues/shared/wipe");
        sprite.Values = new ShaderValues { ["_Way"] = look.Way };
    }

    /// <summary>When the part's sound begins, in seconds after the start.</summary>
    public float HeardAt => look.Lands * Duration;

    public override void RangeEvent(float t, TimerSequence.Range_State range_state) => Show(t);

    public override void TimerStart() => Show(0);

    public override void TimerFinish() => Show(1);

    void Show(float t)
    {
        foot.SetActive(isLeaving ? t < 1 : t > 0);
        foot.LocalPosition = home + look.Way * look.Move.Evaluate(t) / Picture.PixelsPerUnit;
        foot.LocalScale = new Vector2(look.Width.Evaluate(t), look.Height.Evaluate(t));
        sprite.Tint = Color.White.WithAlpha(look.Opacity.Evaluate(t));
        if (wipe == null) return;
        sprite.Material = t < 1 ? wipe : null; // a shader costs far more than a plain picture
        sprite.Values!["_Cutoff"] = t;
    }
}
