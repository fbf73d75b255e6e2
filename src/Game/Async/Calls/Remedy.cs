namespace Lumavale.Async;

/// <summary>A way on that the error popup offers where trying again may never help.</summary>
public sealed record Remedy(LocID ButtonText, Action Apply);
