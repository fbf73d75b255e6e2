namespace Lumavale.Utilities;

/// <summary>Takes its object away in builds for some environments.</summary>
public sealed class DestroyForEnvironment : Component
{
    /// <summary>Names as the build gives them, letter by letter.</summary>
    public List<string> DestroyForEnvironments { get; set; } = [];

    protected override void OnEnable()
    {
        if (!EnvironmentSettings.EnsureInstance()) EngineLog.Error("Unable to load environment settings to test for object removal");
        else if (DestroyForEnvironments.Contains(EnvironmentSettings.Name!)) Object.Destroy();
    }
}
