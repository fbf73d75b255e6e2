namespace Lumavale.Async;

/// <summary>A second way out that the error popup offers when trying again may never help.</summary>
public sealed record Remedy(LocID ButtonText, Action Apply);
