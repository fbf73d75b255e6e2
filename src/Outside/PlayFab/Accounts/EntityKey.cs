namespace Lumavale.Outside.PlayFab;

/// <summary>Names the owner of objects and files.</summary>
public sealed record EntityKey(string Id, string Type);
