using Lumavale.Meta;

namespace Lumavale.Localisation;

/// <summary>Loads the string tables when the game starts.</summary>
public sealed class LocalisationService : Component, IServiceAsync, IPreDownloadRemoteAssets, ILocalisationService
{
    /// <summary>Keys of the tables to load.</summary>
    [Authored("Tables")]
    public string[] AddressesForIndividualLocTables { get; set; } = [];

    [NotAuthored]
    public bool LocalisationInitialised { get; private set; }

    public string EssentialsLoadingMessage => "Pre-Downloading Required Localisation Resources.";

    public string FinalLoadingMessage => "";

    /// <summary>Loads the named tables. If none of them exists, the built-in table is used; if none is named, there are no texts.</summary>
    public async Task InitEssentials()
    {
        var tables = new List<StringTable>();
        foreach (string address in AddressesForIndividualLocTables)
        {
            if (Assets.Has<StringTable>(address)) tables.Add(await Assets.LoadAsync<StringTable>(address));
            else LocalisationOverrides.Debug.LogWarning($"There is no string table \"{address}\"");
        }
        if (tables.Count > 0 || AddressesForIndividualLocTables.Length == 0) LocManager.RuntimeInitialise(tables);
        else LocManager.StaticInitialise();
        LocalisationInitialised = true;
    }

    public Task InitFinal() => Task.CompletedTask;

    public Task<IReadOnlyList<string>> GetPreDownloadAssetAddresses() => Task.FromResult<IReadOnlyList<string>>(AddressesForIndividualLocTables);
}
