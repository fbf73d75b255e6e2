namespace Lumavale.Framework;

public enum BuildType { Development, ProductionWithDebug, Production }

/// <summary>Where a build came from, as the build pipeline recorded it.</summary>
public sealed class BuildMetadata : Asset
{
    public string ProjectName { get; set; } = "";
    public string BuildNumber { get; set; } = "";
    public string BuildId { get; set; } = "";
    public string BuildVCSNumber { get; set; } = "";
    public string Agent { get; set; } = "";
    public string StreamUser { get; set; } = "";
    public string CommitSHA { get; set; } = "";
    public string CommitBranch { get; set; } = "";

    /// <summary>Fixed when the program is built, and so never null.</summary>
    public BuildType? BuildType => IsDebugBuild ? Framework.BuildType.Development : Framework.BuildType.Production;

    public static bool IsDebugBuild =>
#if DEBUG
        true;
#else
        false;
#endif
}
