using System.Numerics;

namespace Lumavale.Meta;

/// <summary>
/// One picture of a venue, with its movement and effects. The picture itself knows its place. Points are in pixels from the upper left of what an
/// upright screen shows, which is 1080 x 1920.
/// </summary>
public sealed class VenuePart
{
    static readonly Vector2 middle = new(540, 960);

    /// <summary>The end of the picture's name. If there are pictures with "-1", "-2" ... behind that, they are shown in turn.</summary>
    public required string Name { get; set; }

    public float FramesASecond { get; set; } = 15;

    public Arrival Arrives { get; set; }

    /// <summary>The sound of the part's arrival, a name of <see cref="DecorationPlacedMaterial"/>; null for silence.</summary>
    public string? Sound { get; set; }

    /// <summary>A movement that is repeated for ever; null for none.</summary>
    public Motion? Moves { get; set; }

    /// <summary>The point about which the part turns, and from which it grows; null for the middle of the part's lower edge.</summary>
    public Vector2? About { get; set; }

    /// <summary>Particles that rise from anywhere on the part's shape, or from <see cref="EffectAt"/>.</summary>
    public SceneObject? Effect { get; set; }
    public Vector2? EffectAt { get; set; }

    /// <summary>True to draw it over everything else in the venue.</summary>
    public bool InFront { get; set; }

    /// <returns>An object at the part's foot, which is free to be moved, and the sprite below it.</returns>
    internal (SceneObject Foot, Sprite Sprite) Draw(SceneObject owner, VenueFolder folder)
    {
        string key = folder.PictureKey($"{owner.Name}-{Name}");
        var frames = LoadFrames(key);
        var foot = new SceneObject(Name, owner);
        var moved = new SceneObject("Moved", foot);
        var sprite = new SceneObject("Picture", moved).Add<Sprite>();
        sprite.Picture = frames[0];
        sprite.Order = InFront ? 1 : 0;
        foot.LocalPosition = About is { } about ? ToVenue(about) : new Vector2(sprite.Bounds.Center.X, sprite.Bounds.Bottom);
        sprite.Object.LocalPosition = -foot.LocalPosition;

        if (Moves != null) Loop(moved, [new MotionStep { Motion = Moves }], Moves.Length);
        if (frames.Length > 1)
        {
            var steps = frames.Select((_, i) => new SetStep { Field = nameof(Sprite.Picture), To = $"{key}-{i + 1}", At = i / FramesASecond });
            Loop(sprite.Object, steps, frames.Length / FramesASecond);
        }
        if (Effect != null) AddEffect(sprite, Effect.Instantiate(sprite.Object));
        return (foot, sprite);
    }

    static Vector2 ToVenue(Vector2 point) => new Vector2(point.X - middle.X, middle.Y - point.Y) / Picture.PixelsPerUnit;

    static Picture[] LoadFrames(string key) => Assets.Has<Picture>(key + "-1")
        ? [.. Enumerable.InfiniteSequence(start: 1, step: 1).Select(n => $"{key}-{n}").TakeWhile(Assets.Has<Picture>).Select(Assets.Load<Picture>)]
        : [Assets.Load<Picture>(key)];

    static void Loop(SceneObject target, IEnumerable<AnimatorStep> steps, float seconds) =>
        target.Add<Animator>().States.Add(new AnimatorState { Name = "Lives", Loops = true, Length = seconds, Steps = [.. steps] });

    void AddEffect(Sprite sprite, SceneObject effect)
    {
        if (EffectAt is { } at) effect.LocalPosition = ToVenue(at);
        // The particles keep their place in the venue when the window changes.
        foreach (var system in effect.GetAllBelow<ParticleSystem>())
        {
            system.MovesAlong = true;
            system.ShapeSprite = EffectAt == null ? sprite : null;
        }
    }
}
