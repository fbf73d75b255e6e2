/*
 * Names the balance function and its messages; newAmount is the resulting balance, not a
 * difference, and defaults to 0.
 */
namespace Lumavale.Backend;

/// <summary>For developers: sets a balance.</summary>
public static class SetCurrency
{
    public const string FunctionName = "SetCurrency";

    public sealed class Request : AzureRequestCommon
    {
        public string? currencyCode;
        public int newAmount;
    }

    public sealed class Response : AzureResponseCommon;
}
