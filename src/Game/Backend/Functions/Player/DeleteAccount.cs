namespace Lumavale.Backend;

/// <summary>Removes the player, and every login that leads to them.</summary>
public static class DeleteAccount
{
    public const string FunctionName = "DeleteAccount";

    public sealed class Request : AzureRequestCommon;

    public sealed class Response : AzureResponseCommon;
}
