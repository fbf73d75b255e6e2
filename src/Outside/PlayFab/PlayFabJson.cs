using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lumavale.Outside.PlayFab;

/// <summary>Reads and writes the records with code that is generated at build time, because the game's start waits for the login.</summary>
[JsonSourceGenerationOptions(DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull)]
[JsonSerializable(typeof(EmptyResult))]
[JsonSerializable(typeof(EventContents))]
[JsonSerializable(typeof(ExecuteFunctionResult))]
[JsonSerializable(typeof(GetAccountInfoResult))]
[JsonSerializable(typeof(GetCatalogItemsResult))]
[JsonSerializable(typeof(GetFilesResult))]
[JsonSerializable(typeof(GetLeaderboardResult))]
[JsonSerializable(typeof(GetObjectsResult))]
[JsonSerializable(typeof(GetPlayerProfileResult))]
[JsonSerializable(typeof(GetTimeResult))]
[JsonSerializable(typeof(GetTitleDataResult))]
[JsonSerializable(typeof(GetUserDataResult))]
[JsonSerializable(typeof(GetUserInventoryResult))]
[JsonSerializable(typeof(InitiateFileUploadsResult))]
[JsonSerializable(typeof(LoginResult))]
[JsonSerializable(typeof(ModifyUserVirtualCurrencyResult))]
[JsonSerializable(typeof(PlayerCombinedInfoRequest))]
[JsonSerializable(typeof(PurchaseItemResult))]
sealed partial class PlayFabJson : JsonSerializerContext
{
    public static JsonNode? Write<T>(T record) => JsonSerializer.SerializeToNode(record, typeof(T), Default);

    public static T? Read<T>(JsonElement json) => (T?)json.Deserialize(typeof(T), Default);
}
