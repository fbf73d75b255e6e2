/*
 * Names the statistic function and its messages; value is the new total, unlike the amounts in
 * AddStatisticChange.
 */
namespace Lumavale.Backend;

/// <summary>For developers: sets a statistic.</summary>
public static class SetStatistic
{
    public const string FunctionName = "SetStatistic";

    public sealed class Request : AzureRequestCommon
    {
        public string? statisticKey;
        public int value;
    }

    public sealed class Response : AzureResponseCommon;
}
