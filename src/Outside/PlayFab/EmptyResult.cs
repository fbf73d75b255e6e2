namespace Lumavale.Outside.PlayFab;

/// <summary>The result of a call that has nothing to tell.</summary>
public sealed record EmptyResult;
