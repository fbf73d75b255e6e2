namespace Lumavale.Debugging;

/// <summary>Moves the particles on its object, and those below, by one fixed step in each frame, however long the frame has taken.</summary>
public sealed class pfx_FPS : Component
{
    List<ParticleSystem> systems = [];

    public int fps = 30;

    /// <summary>Seconds since it was switched on.</summary>
    public float TimeElapsed { get; private set; }

    protected override void OnEnable()
    {
        systems = Object.GetAllBelow<ParticleSystem>(includeInactive: true);
        TimeElapsed = 0;
        systems.ForEach(system => system.IsPaused = true);
    }

    protected override void OnDisable() => systems.ForEach(system => system.IsPaused = false);

    protected override void OnLateUpdate()
    {
        TimeElapsed += Time.Delta;
        foreach (var system in systems)
            if (system.IsOn && fps > 0) system.Advance(1f / fps);
    }
}
