/*
 * Names the replacing function and its messages; the record travels as JSON text inside the
 * request's own JSON.
 */
namespace Lumavale.Backend;

/// <summary>For developers: replaces the core record.</summary>
public static class SaveCoreData
{
    public const string FunctionName = "SaveCoreData";

    public sealed class Request : AzureRequestCommon
    {
        public string? coreDataJSON;
    }

    public sealed class Response : AzureResponseCommon;
}
