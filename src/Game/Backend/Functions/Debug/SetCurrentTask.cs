namespace Lumavale.Backend;

/// <summary>For developers: sets how many tasks are done.</summary>
public static class SetCurrentTask
{
    public const string FunctionName = "SetCurrentTask";

    public sealed class Request : AzureRequestCommon
    {
        public int TaskNumber;
    }

    public sealed class Response : AzureResponseCommon;
}
