using System.Numerics;
using static Lumavale.UI.TimerSequence;

namespace Lumavale.UI;

/// <summary>Makes a copy of a template for a time; for good, until the next play, when <see cref="SpawnDuration"/> is 0.</summary>
public sealed class SpawnProperty : AnimationProperty
{
    SceneObject? spawnedObject;

    public float StartTime { get; set; }

    public float SpawnDuration { get; set; } = 1;

    public SceneObject? SpawnObject { get; set; }

    /// <summary>The animation doesn't wait for it.</summary>
    public bool IgnoreDuration { get; set; }

    public Vector2 Position { get; set; }

    /// <summary>In degrees.</summary>
    public float Rotation { get; set; }

    /// <summary>The position counts from the animated object; otherwise it is a place in the world.</summary>
    public bool UseLocalPosition { get; set; } = true;

    /// <summary>An effect that ends by itself.</summary>
    public bool IsSingleFirePFX { get; set; }

    bool Stays => SpawnDuration == 0 && !IsSingleFirePFX;

    bool Ends => SpawnDuration != 0 && !IsSingleFirePFX;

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
            case Range_State.Start when !Stays: Spawn(); break;
            case Range_State.During when Stays && !spawnedObject.Exists(): Spawn(); break;
            case Range_State.End when Ends: CleanupObject(); break;
        }
    }

    public override void TimerStart()
    {
        if (Stays) CleanupObject();
    }

    public override void TimerFinish()
    {
        if (Ends) CleanupObject();
        if (Stays && !spawnedObject.Exists()) Spawn();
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
