using System.Text.Json;

namespace Lumavale.Services;

/// <summary>Looks this device up in the list of the developers' devices. Without an address there is no list, and nothing is asked.</summary>
[NotPatchable]
public static class DebugAdID
{
    static bool didErrorLastAttempt;

    public static event Action? OnDebugIdUpdated;

    public static bool IsDebugUser { get; set; }

    public static bool HasCheckedForDebugUsers { get; set; }

    /// <summary>Looks only once, and then returns the same answer, unless the lookup failed.</summary>
    public static async Task<bool> SearchDebugUser(string url)
    {
        if (HasCheckedForDebugUsers && !didErrorLastAttempt) return IsDebugUser;
        didErrorLastAttempt = false;
        IsDebugUser = false;
        try
        {
            byte[] body = url == "" ? [] : await Web.Get(new Uri(url));
            string[] identifiers = (body.Length == 0 ? null : JsonSerializer.Deserialize<IDClass>(body)?.identifiers) ?? [];
            // Only their number is logged, because the ids themselves serve as logins.
            EngineLog.Info($"[Ad ID] {identifiers.Length} identifiers");
            IsDebugUser = identifiers.Contains(Device.UniqueId);
        }
        catch (Exception error)
        {
            EngineLog.Error($"[Debug Lookup] failed to lookup identifier with error {error}");
            didErrorLastAttempt = true;
        }
        HasCheckedForDebugUsers = true;
        OnDebugIdUpdated?.Invoke();
        return IsDebugUser;
    }

    [BeforeFirstScene]
    static void Init()
    {
        didErrorLastAttempt = false;
        IsDebugUser = false;
        HasCheckedForDebugUsers = false;
        OnDebugIdUpdated = null;
    }

    sealed record IDClass(string[]? identifiers);
}
