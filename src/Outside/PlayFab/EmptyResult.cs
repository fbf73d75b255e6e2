namespace Lumavale.Outside.PlayFab;

/// <summary>Done, and nothing more to tell.</summary>
public sealed record EmptyResult;
