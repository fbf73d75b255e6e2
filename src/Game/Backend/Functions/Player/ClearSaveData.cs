namespace Lumavale.Backend;

/// <summary>Deletes the player's progress, so that they begin anew.</summary>
public static class ClearSaveData
{
    public const string FunctionName = "ClearSaveData";

    public sealed class Request : AzureRequestCommon;

    public sealed class Response : AzureResponseCommon;
}
