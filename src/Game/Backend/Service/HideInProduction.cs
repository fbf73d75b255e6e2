namespace Lumavale.Backend;

/// <summary>Removes its object from the game that players get.</summary>
public sealed class HideInProduction : Component
{
    /// <summary>True to keep the object for developers while the debug tools are on.</summary>
    public bool AllowForDevUsers { get; set; }

    protected override void OnEnable()
    {
        if (BuildMetadata.IsDebugBuild) return;
        bool isForThisUser = AllowForDevUsers && QVServerSettings.Settings.DebugToolsEnabled && ServerService.IsDeveloper;
        if (!isForThisUser) Object.Destroy();
    }
}
