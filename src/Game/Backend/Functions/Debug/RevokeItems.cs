/*
 * Names the removing function and its messages; items are given by instance, and the list starts
 * empty.
 */
namespace Lumavale.Backend;

/// <summary>For developers: removes whole items.</summary>
public static class RevokeItems
{
    public const string FunctionName = "RevokeItems";

    public sealed class Request : AzureRequestCommon
    {
        public List<string> itemInstanceIds = [];
    }

    public sealed class Response : AzureResponseCommon;
}
