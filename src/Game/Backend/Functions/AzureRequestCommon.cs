namespace Lumavale.Backend;

/// <summary>The members of every request to a function of the backend, filled in when it is sent. The JSON uses the names of all members as they are.</summary>
public abstract class AzureRequestCommon
{
    public string? Version { get; set; }
    public string? ScriptVersion { get; set; }
    public string? CatalogVersion { get; set; }
    public string? TitleDataVersion { get; set; }
}
