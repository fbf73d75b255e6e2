using System.Numerics;

namespace Lumavale.Meta;

/// <summary>
/// A task of a wedding, and the decoration that it adds to the venue. Everything else is found by the object's name: an item "path" has the pictures
/// "path-before", "path-icon" and one for each part, the text "VENUE.path", and perhaps the dialogue "story/path". The item doesn't know whether it
/// is placed; it only shows what it is told.
/// </summary>
public class DecorationItem : Component
{
    /// <summary>Seconds from the start to the first part, and from each part to the next.</summary>
    const float FirstPart = .12f, NextPart = .2f;

    /// <summary>In the middle of each part.</summary>
    readonly List<SceneObject> taskFlyoutSystemContainers = [];

    [Authored("Task")]
    public required int TaskId { get; set; }

    [Authored("Stars")]
    public int TaskStarCost { get; set; } = 1;

    [Authored("Coins")]
    public int TaskCoinReward { get; set; } = 100;

    [Authored("Needs")]
    public int[] TaskDependencies { get; set; } = [];

    /// <summary>The parts from back to front, which is the order in which they arrive.</summary>
    [Items]
    public List<VenuePart> Parts { get; set; } = [];

    public LocID TaskDisplayName => Folder.Text(Name);
    public Picture IconSprite => Assets.Load<Picture>(Folder.PictureKey(Name + "-icon"));
    public NarrativeTask? TaskNarrative => Folder.Story(Name);
    public CachedEnvironmentData.Task Data => new(TaskId, TaskStarCost, TaskCoinReward, TaskDisplayName, TaskDependencies);

    /// <summary>The place for a marker of the task, in the world: the middle of its last part, or of the venue if no part could be drawn.</summary>
    public Vector2 Spot => (taskFlyoutSystemContainers.LastOrDefault() ?? Object).Position;

    VenueFolder Folder => Object.GetAbove<EnvironmentScene>()!.Folder;

    public bool IsTaskComplete() => Data.IsTaskComplete();

    public bool IsOpen() => Data.IsOpen();

    public bool CanAffordTask() => Data.CanAffordTask();

    public bool AreTaskDependenciesComplete() => Data.AreTaskDependenciesComplete();

    public bool AreTaskDependenciesCompleteWithExclude(int taskNotConsideredComplete) =>
        !TaskDependencies.Contains(taskNotConsideredComplete) && AreTaskDependenciesComplete();

    /// <summary>Makes the pictures of the decoration, and the sequence in which they arrive.</summary>
    public virtual Task LoadDecorationItem()
    {
        var sequence = Object.Add<SequenceMono>();
        if (Assets.Has<Picture>(Folder.PictureKey(Name + "-before")))
            Add(sequence, new VenuePart { Name = "before", Arrives = Arrival.Leave, Sound = DecorationPlacedMaterial.Whoosh1 }, 0);
        foreach (var (i, part) in Parts.Index()) Guard.Run(() => Add(sequence, part, FirstPart + i * NextPart), $"{part.Name} of {Name}");
        return Task.CompletedTask;
    }

    public virtual Task PlaySpawnAnimation() => Get<SequenceMono>()?.PlaySequenceAsync() ?? Task.CompletedTask;

    public virtual void SpawnImmediate()
    {
        var sequence = Get<SequenceMono>()!;
        sequence.PlaySequence();
        sequence.FinishSequence();
    }

    public virtual void Reset() => Get<SequenceMono>()!.SetupSequence();

    /// <summary>Draws a trail of light from each of its parts to the target.</summary>
    public async Task ShowTaskFlyout(ReusedBurstParticle part, SceneObject endTarget, Curve movementCurve, float speed)
    {
        EventManager.Fire(this, new DecoShineFlyoutEvent());
        for (float t = 0; t < 1;)
        {
            await Wait.NextFrame();
            float before = Math.Clamp(movementCurve.Evaluate(t), 0, 1);
            t += Time.Delta * speed;
            float now = Math.Clamp(movementCurve.Evaluate(t), 0, 1);
            foreach (var start in taskFlyoutSystemContainers)
            {
                var way = endTarget.Position - start.Position;
                part.BurstParticlesAtPositionOverDistance(start.Position + way * now, way.Length() * Math.Abs(now - before));
            }
        }
        Service.Get<HapticService>().LightImpact();
    }

    void Add(SequenceMono sequence, VenuePart part, float startTime)
    {
        var (foot, sprite) = part.Draw(Object, Folder);
        var arrival = new ArrivalProperty(part.Arrives, foot, sprite);
        var animation = foot.Add<AnimationMono>();
        animation.AnimationPropertyList.Add(arrival);
        if (part.Sound != null) animation.AnimationPropertyList.Add(new AudioProperty { Material = part.Sound, StartTime = arrival.HeardAt });
        // An offset counts from the end of the event before.
        sequence.EventList.Add(new() { AnimationMono = animation, Offset = startTime - sequence.MaxDuration });

        if (part.Arrives != Arrival.Leave) taskFlyoutSystemContainers.Add(new SceneObject("Middle", Object) { LocalPosition = sprite.Bounds.Center });
        else
        {
            var dust = Assets.Load<SceneObject>("venues/shared/dust").Instantiate(Object);
            dust.GetAllBelow<ParticleSystem>().ForEach(system => system.ShapeSprite = sprite);
            animation.AnimationPropertyList.Add(new EffectProperty { Effect = dust.Get<ParticleSystem>() });
        }
    }
}
