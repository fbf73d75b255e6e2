using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

public sealed class AdjustStartup
{
    public void Init(string token) => Reporting.Attribution.Start(token);

    public bool TryGetAdjustId(out string id)
    {
        id = Reporting.Attribution.Id ?? "";
        return Reporting.Attribution.Id != null;
    }
}
