using System.Text.Json.Nodes;

namespace Lumavale.Backend;

/// <summary>Runs code on the backend, one call at a time. Nothing is repeated here, and no answer is applied: see <see cref="User"/>.</summary>
public interface IServerScriptInterface
{
    /// <summary>One of the backend's functions. Its own refusal is an <see cref="InvalidOperationException"/>.</summary>
    Task<JsonObject> ExecuteFunctionAsync(string functionName, object? arguments);

    /// <summary>One of the backend's scripts, by a name that begins with "Standard-" or "Entity-".</summary>
    Task<JsonObject> ExecuteFunctionAsync(string functionName, Dictionary<string, object>? arguments, bool allowTelemetry);
}
