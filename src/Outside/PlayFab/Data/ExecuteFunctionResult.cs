namespace Lumavale.Outside.PlayFab;

/// <summary>A function that has run: with its result, or with its own error.</summary>
public sealed record ExecuteFunctionResult
{
    public string FunctionName { get; set; } = "";
    public JsonNode? FunctionResult { get; set; }
    public FunctionError? Error { get; set; }

    public sealed record FunctionError(string? Error, string? Message, string? StackTrace);
}
