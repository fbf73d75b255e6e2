namespace Lumavale.Outside.Social;

/// <summary>JSON text, or an error.</summary>
public sealed record SocialAnswer(string? RawResult, string? Error = null);
