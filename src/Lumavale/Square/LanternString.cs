using System.Numerics;
using Lumavale.Engine;

namespace Lumavale;

/// <summary>A cord that hangs between two points, with lanterns that glow in turn and swing a little in the wind.</summary>
public sealed class LanternString : Component
{
    const int Points = 33;

    readonly List<Sprite> lanterns = [];
    Line cord = null!;

    public required Vector2 From { get; set; }

    public required Vector2 To { get; set; }

    public float Sag { get; set; } = 1;

    public int Lanterns { get; set; } = 9;

    public List<Color> Colors { get; set; } = [Color.White];

    protected override void OnStart()
    {
        cord = Object.Add<Line>();
        (cord.Width, cord.Tint) = (.04f, Color.Parse("#8E5476"));
        for (int i = 0; i < Lanterns; i++)
        {
            var lantern = new SceneObject("Lantern", Object).Add<Sprite>();
            (lantern.Picture, lantern.Tint) = (Assets.Load<Picture>("effects/heart"), Colors[i % Colors.Count]);
            lantern.Size = new Vector2(.36f);
            var glow = new SceneObject("Glow", lantern.Object).Add<Sprite>();
            (glow.Picture, glow.Material, glow.Size) = (Assets.Load<Picture>("effects/glow"), Assets.Load<Material>("materials/light"), new Vector2(.95f));
            lanterns.Add(glow);
        }
    }

    protected override void OnUpdate()
    {
        cord.Points.Clear();
        for (int i = 0; i < Points; i++) cord.Points.Add(PointAt(i / (Points - 1f)));
        for (int i = 0; i < lanterns.Count; i++)
        {
            var glow = lanterns[i];
            glow.Object.Parent!.LocalPosition = PointAt((i + .5f) / lanterns.Count) - new Vector2(0, .14f);
            glow.Tint = Colors[i % Colors.Count].WithAlpha(.55f + .35f * MathF.Sin(Time.Now * 2 + i * 1.9f));
        }
    }

    Vector2 PointAt(float share)
    {
        float wind = .04f * MathF.Sin(Time.Now * 1.3f + share * 4);
        return Vector2.Lerp(From, To, share) - new Vector2(0, 4 * share * (1 - share) * (Sag + wind));
    }
}
