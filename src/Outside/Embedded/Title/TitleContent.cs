using System.Text.Json;

namespace Lumavale.Outside.Embedded;

/// <summary>One file of what the backend holds for all players. All files below <c>backend/title</c> are joined to one <see cref="Title"/>.</summary>
public sealed class TitleContent : Asset
{
    /// <summary>Title data: JSON text by key.</summary>
    public Dictionary<string, string> Data = [];

    /// <summary>The currencies there are, and what a new player has of each.</summary>
    public Dictionary<string, int> StartingBalances = [];

    /// <summary>Contents that several bundles share, by a short name. They are written like <see cref="CatalogueEntry.Contents"/>, but without other sets.</summary>
    public Dictionary<string, List<CatalogueLine>> Sets = [];

    public List<CatalogueEntry> Catalogue = [];

    public EndlessRivals? Rivals;

    protected override void OnLoaded()
    {
        foreach (var (name, json) in Data.Concat(Catalogue.Select(entry => KeyValuePair.Create(entry.Id, entry.CustomData ?? "{}"))))
        {
            try { JsonNode.Parse(json); }
            catch (JsonException error) { throw Assets.Locate(this, $"{name}: {error.Message}"); }
        }
    }
}
