/*
 * Names a backend call and shapes its messages; the request carries a name, null until set, and
 * the look as a single integer.
 */
namespace Lumavale.Backend;

/// <summary>Stores the player's name and look.</summary>
public static class UpdatePlayerProfile
{
    public const string FunctionName = "UpdatePlayerProfile";

    public sealed class Request : AzureRequestCommon
    {
        public string? AvatarName;
        public int AvatarCombinedData;
    }

    public sealed class Response : AzureResponseCommon;
}
