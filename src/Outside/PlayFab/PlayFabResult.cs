namespace Lumavale.Outside.PlayFab;

/// <summary>The answer to a call: a result or an error, never both.</summary>
public sealed record PlayFabResult<T>(T? Result, PlayFabError? Error) where T : class
{
    public static implicit operator PlayFabResult<T>(PlayFabError error) => new(null, error);
}
