using System.Numerics;
using static Lumavale.UI.TimerSequence;

namespace Lumavale.UI;

/// <summary>Creates a copy of a template, and destroys it after <see cref="SpawnDuration"/> seconds. At 0, the copy stays until the next play.</summary>
public sealed class SpawnProperty : AnimationProperty
{
    SceneObject? spawnedObject;

    public float StartTime { get; set; }

    public float SpawnDuration { get; set; } = 1;

    public SceneObject? SpawnObject { get; set; }

    /// <summary>True when this part doesn't make the animation longer.</summary>
    public bool IgnoreDuration { get; set; }

    public Vector2 Position { get; set; }

    /// <summary>In degrees.</summary>
    public float Rotation { get; set; }

    /// <summary>True when <see cref="Position"/> is relative to the animated object; false for a position in the world.</summary>
    public bool UseLocalPosition { get; set; } = true;

    /// <summary>True for an effect that ends by itself, and needs no destroying.</summary>
    public bool IsSingleFirePFX { get; set; }

    bool StaysUntilNextPlay => SpawnDuration == 0 && !IsSingleFirePFX;

    bool IsDestroyedAtEnd => SpawnDuration != 0 && !IsSingleFirePFX;

    public void CleanupObject()
    {
        if (spawnedObject.Exists()) spawnedObject.Destroy();
        spawnedObject = null;
    }

    protected override void Add(TimerSequence timerSequence, float startTime)
    {
        if (IgnoreDuration) Duration = 0;
        if (SpawnObject.Exists()) timerSequence.AddRangedEvent(startTime + StartTime, SpawnDuration, this);
    }

    public override void RangeEvent(float t, Range_State range_state)
    {
        switch (range_state)
        {
            case Range_State.Start when !StaysUntilNextPlay: Spawn(); break;
            // A copy that stays may be there already, when the animation stands twice in a sequence.
            case Range_State.During when StaysUntilNextPlay && !spawnedObject.Exists(): Spawn(); break;
            case Range_State.End when IsDestroyedAtEnd: CleanupObject(); break;
        }
    }

    public override void TimerStart()
    {
        if (StaysUntilNextPlay) CleanupObject();
    }

    public override void TimerFinish()
    {
        if (IsDestroyedAtEnd) CleanupObject();
        if (StaysUntilNextPlay && !spawnedObject.Exists()) Spawn();
    }

    public override void OnDestroy() => CleanupObject();

    void Spawn()
    {
        if (!SpawnObject.Exists() || !Context.Exists()) return;
        spawnedObject = SpawnObject.Instantiate();
        spawnedObject.Position = UseLocalPosition ? Context.ToWorld(Position) : Position;
        spawnedObject.Rotation = Rotation;
    }
}
