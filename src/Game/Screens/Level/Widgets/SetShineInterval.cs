namespace Lumavale.Screens.Level;

/// <summary>How often a shine runs over the picture at this object, whose material is "materials/shine".</summary>
public sealed class SetShineInterval : Component
{
    /// <summary>In seconds.</summary>
    public float CycleTime { get; set; } = 2;

    protected override void OnCreate() => (Get<Renderer>()!.Values ??= new())["_MinCycleTime"] = CycleTime;
}
