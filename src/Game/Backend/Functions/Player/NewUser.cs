namespace Lumavale.Backend;

/// <summary>Sets up a player who has just been created.</summary>
public static class NewUser
{
    public const string FunctionName = "NewUser";

    public sealed class Request : AzureRequestCommon;

    public sealed class Response : AzureResponseCommon;
}
