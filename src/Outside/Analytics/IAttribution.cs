namespace Lumavale.Outside.Analytics;

/// <summary>Tells which campaign brought a player, and hears what became of them.</summary>
public interface IAttribution
{
    /// <summary>None until the service has answered its start.</summary>
    string? Id { get; }

    /// <summary>None until the service has answered its start.</summary>
    Attribution? Attribution { get; }

    /// <summary>False when the service refuses: no id will come then.</summary>
    Task<bool> Start(string appToken);

    /// <summary>Goes with every later report.</summary>
    void SetReportParameter(string key, string value);

    void TrackEvent(string token);

    void TrackAdRevenue(string source, double revenue, string currency, string network, string unit, string placement);
}
