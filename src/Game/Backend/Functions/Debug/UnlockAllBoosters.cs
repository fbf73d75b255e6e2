/*
 * Names the unlocking function and its messages; neither message adds members to the common ones.
 */
namespace Lumavale.Backend;

/// <summary>For developers: unlocks every booster.</summary>
public static class UnlockAllBoosters
{
    public const string FunctionName = "UnlockAllBoosters";

    public sealed class Request : AzureRequestCommon;

    public sealed class Response : AzureResponseCommon;
}
