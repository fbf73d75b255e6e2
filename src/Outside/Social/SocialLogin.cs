namespace Lumavale.Outside.Social;

/// <summary>How a sign-in ended: with a token, cancelled by the player, or with an error.</summary>
/// <param name="ErrorLookup">The error in words.</param>
/// <param name="RawResult">The text of an answer that holds no token, where the network sends one.</param>
public sealed record SocialLogin(SocialToken? Token, bool Cancelled = false, string? Error = null, string? ErrorLookup = null, string? RawResult = null);
