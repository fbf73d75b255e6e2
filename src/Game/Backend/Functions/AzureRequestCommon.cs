namespace Lumavale.Backend;

/// <summary>What every request to a function of the backend carries; it is filled in when it is sent. The names of all members are those on the wire.</summary>
public abstract class AzureRequestCommon
{
    public string? Version { get; set; }
    public string? ScriptVersion { get; set; }
    public string? CatalogVersion { get; set; }
    public string? TitleDataVersion { get; set; }
}
