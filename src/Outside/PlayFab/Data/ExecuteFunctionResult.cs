namespace Lumavale.Outside.PlayFab;

/// <summary>The answer of a function: its result, or its own error.</summary>
public sealed record ExecuteFunctionResult
{
    public string FunctionName { get; set; } = "";
    public JsonNode? FunctionResult { get; set; }
    public FunctionError? Error { get; set; }

    public sealed record FunctionError(string? Error, string? Message, string? StackTrace);
}
