/*
 * Names the granting function and its messages; itemID stays null unless the caller sets it.
 */
namespace Lumavale.Backend;

/// <summary>For developers: grants an item.</summary>
public static class GrantItem
{
    public const string FunctionName = "GrantItem";

    public sealed class Request : AzureRequestCommon
    {
        public string? itemID;
    }

    public sealed class Response : AzureResponseCommon;
}
