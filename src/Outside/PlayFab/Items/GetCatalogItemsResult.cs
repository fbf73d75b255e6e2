/*
 * Wraps the list of catalogue items, which is empty until an answer fills it.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record GetCatalogItemsResult
{
    public List<CatalogItem> Catalog { get; set; } = [];
}
