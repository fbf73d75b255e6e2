using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

public sealed class AdjustStartup
{
    Task<bool>? start;

    /// <summary>True when the start has failed, so that no id will come.</summary>
    public bool HasFailed => start is { IsCompleted: true } and not { IsCompletedSuccessfully: true, Result: true };

    public void Init(string token) => start = Reporting.Attribution.Start(token);

    public bool TryGetAdjustId(out string id)
    {
        id = Reporting.Attribution.Id ?? "";
        return Reporting.Attribution.Id != null;
    }
}
