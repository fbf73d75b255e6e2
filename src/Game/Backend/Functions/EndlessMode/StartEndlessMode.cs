namespace Lumavale.Backend;

/// <summary>Enters the current season of the endless mode.</summary>
public static class StartEndlessMode
{
    public const string FunctionName = "StartEndlessMode";

    public sealed class Request : AzureRequestCommon;

    public sealed class Response : AzureResponseCommon;
}
