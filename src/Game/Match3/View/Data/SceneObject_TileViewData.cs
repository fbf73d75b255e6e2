namespace Lumavale.Match3.View;

/// <summary>The view of a tile that is drawn by an object of the scene.</summary>
public class SceneObject_TileViewData : TweenTransform_TileViewData
{
    bool? isMasked;

    public SceneObject? SceneObject { get; set; }

    /// <summary>True when a power-up's object goes back to a pool.</summary>
    public bool Recycled { get; set; }

    /// <summary>False when the object is a power-up's flyer, which belongs to its flight.</summary>
    public bool AutoDestroy { get; set; } = true;

    /// <summary>True when the object itself flies to a goal, see <see cref="TileExit.FlyToGoal"/>.</summary>
    public bool FliesToGoal { get; set; }

    /// <summary>Called once the object is there and stands in its place.</summary>
    public virtual void Setup() { }

    /// <summary>Places the object. A new tile falls in from outside the floor, where masks hide it.</summary>
    public override void Show()
    {
        if (!SceneObject.Exists() || !AutoDestroy) return;
        SceneObject.LocalPosition = Position + Offset;
        SceneObject.LocalScale = Scale * Growth;
        if (isMasked == UseTileFallHidePosition) return;
        isMasked = UseTileFallHidePosition;
        foreach (var renderer in SceneObject.GetAllBelow<Renderer>(includeInactive: true))
            renderer.Masking = UseTileFallHidePosition ? Masking.VisibleOutside : Masking.None;
    }
}

public class Animator_TileViewData : SceneObject_TileViewData
{
    public Animator? Animator { get; set; }

    public override void Setup() => Animator = SceneObject?.GetBelow<Animator>();
}

public class SpriteRenderer_TileViewData : SceneObject_TileViewData
{
    public Sprite? SpriteRenderer { get; set; }
}
