namespace Lumavale.Outside.Social;

/// <summary>How a sign-in ended: with a token, cancelled by the player, or with an error.</summary>
/// <param name="ErrorLookup">The error in words.</param>
/// <param name="RawResult">The network's text, if it sends one without a token.</param>
public sealed record SocialLogin(SocialToken? Token, bool Cancelled = false, string? Error = null, string? ErrorLookup = null, string? RawResult = null);
