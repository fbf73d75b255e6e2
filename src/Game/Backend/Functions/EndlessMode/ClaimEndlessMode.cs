namespace Lumavale.Backend;

/// <summary>Claims the prize of a season that is over.</summary>
public static class ClaimEndlessMode
{
    public const string FunctionName = "ClaimEndlessMode";

    public sealed class Request : AzureRequestCommon
    {
        public bool debugForceClaim;
    }

    public sealed class Response : AzureResponseCommon
    {
        public string? grantedPack;

        /// <summary>True when the game is to find the pack itself, by the player's place.</summary>
        public bool allowClientClaim;
    }
}
