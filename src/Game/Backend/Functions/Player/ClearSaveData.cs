namespace Lumavale.Backend;

/// <summary>Makes the player a new one.</summary>
public static class ClearSaveData
{
    public const string FunctionName = "ClearSaveData";

    public sealed class Request : AzureRequestCommon;

    public sealed class Response : AzureResponseCommon;
}
