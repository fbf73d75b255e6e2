namespace Lumavale.Async;

/// <summary>What the game reports to the backend about errors and about the player data that it uploads.</summary>
public sealed class PlayFabLoggingSettings
{
    public bool UseTelemetry = true;
    public bool LogErrors;
    public int ErrorStacktraceMaxLines = 6;
    public int ErrorStacktraceMaxLength = 500;
    public int ErrorMessageMaxLenth = 300;
    public bool DataUploadLogsEnabled;

    /// <summary>True to report what has changed instead of the whole value.</summary>
    public bool DataUploadDiff = true;

    public int DataUploadMaxDiffStringLength = 50;

    /// <summary>True to report no change at all, not even a developer's.</summary>
    public bool DataUploadDevOnly = true;

    public bool LogMatch3Complete;
}
