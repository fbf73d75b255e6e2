/*
 * Names a backend call and shapes its messages; the request carries one item id, null until the
 * caller sets it.
 */
namespace Lumavale.Backend;

/// <summary>Grants one item of the catalogue.</summary>
public static class GrantItemDirectly
{
    public const string FunctionName = "GrantItemDirectly";

    public sealed class Request : AzureRequestCommon
    {
        public string? ItemId;
    }

    public sealed class Response : AzureResponseCommon;
}
