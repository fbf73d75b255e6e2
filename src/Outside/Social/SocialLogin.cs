namespace Lumavale.Outside.Social;

/// <summary>How a sign-in ended: with a token, cancelled by the player, or with an error.</summary>
public sealed record SocialLogin(SocialToken? Token, bool Cancelled = false, string? Error = null);
