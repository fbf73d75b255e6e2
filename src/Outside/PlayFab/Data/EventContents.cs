namespace Lumavale.Outside.PlayFab;

/// <summary>One event for the operators to read.</summary>
public sealed record EventContents(string EventNamespace, string Name, JsonNode? Payload);
