using System.Text.Json.Nodes;

namespace Lumavale.Backend;

/// <summary>Runs code on the backend, one call at a time. It neither repeats a call nor applies an answer: <see cref="User"/> does.</summary>
public interface IServerScriptInterface
{
    /// <summary>Runs one of the backend's functions. Throws an <see cref="InvalidOperationException"/> when the function refuses.</summary>
    Task<JsonObject> ExecuteFunctionAsync(string functionName, object? arguments);

    /// <summary>Runs one of the backend's scripts, by a name that begins with "Standard-" or "Entity-".</summary>
    Task<JsonObject> ExecuteFunctionAsync(string functionName, Dictionary<string, object>? arguments, bool allowTelemetry);
}
