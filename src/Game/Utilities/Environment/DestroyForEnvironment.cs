namespace Lumavale.Utilities;

/// <summary>Destroys its object in builds for some environments.</summary>
public sealed class DestroyForEnvironment : Component
{
    /// <summary>The environments' names, exactly as the build gives them.</summary>
    public List<string> DestroyForEnvironments { get; set; } = [];

    protected override void OnEnable()
    {
        if (!EnvironmentSettings.EnsureInstance()) EngineLog.Error("Unable to load environment settings to test for object removal");
        else if (DestroyForEnvironments.Contains(EnvironmentSettings.Name!)) Object.Destroy();
    }
}
