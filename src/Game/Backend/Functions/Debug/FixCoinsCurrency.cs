/*
 * Names the repair function and its messages; the request adds nothing to the common members.
 */
namespace Lumavale.Backend;

/// <summary>For developers: repairs the player's coins.</summary>
public static class FixCoinsCurrency
{
    public const string FunctionName = "FixCoinsCurrency";

    public sealed class Request : AzureRequestCommon;

    public sealed class Response : AzureResponseCommon
    {
        public string? testStr;
    }
}
