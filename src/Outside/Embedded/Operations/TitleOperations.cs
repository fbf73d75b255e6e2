using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>Data that is the same for all players.</summary>
static class TitleOperations
{
    [Operation]
    static JsonNode? GetTime(Request request) => PlayFabJson.Write(new GetTimeResult { Time = request.Backend.Now });

    [Operation]
    static JsonNode? GetTitleData(Request request) =>
        PlayFabJson.Write(new GetTitleDataResult { Data = request.Backend.Title.Published(request.Body.Names("Keys")) });

    [Operation]
    static JsonNode? GetCatalogItems(Request request)
    {
        string version = request.Body.Text("CatalogVersion");
        return PlayFabJson.Write(
            new GetCatalogItemsResult { Catalog = request.Backend.Title.Catalogue.ConvertAll(item => item with { CatalogVersion = version }) });
    }
}
