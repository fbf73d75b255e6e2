namespace Lumavale.Screens.Level;

/// <summary>Sets how often a shine runs over the picture on its object. The picture's material must be "materials/shine".</summary>
public sealed class SetShineInterval : Component
{
    /// <summary>Seconds from one shine to the next.</summary>
    public float CycleTime { get; set; } = 2;

    protected override void OnCreate() => (Get<Renderer>()!.Values ??= new())["_MinCycleTime"] = CycleTime;
}
