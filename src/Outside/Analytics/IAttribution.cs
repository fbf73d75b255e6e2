namespace Lumavale.Outside.Analytics;

/// <summary>Tells which campaign brought a player, and receives the events and advert revenue that follow.</summary>
public interface IAttribution
{
    /// <summary>Null until <see cref="Start"/> has succeeded.</summary>
    string? Id { get; }

    /// <summary>Null until <see cref="Start"/> has succeeded.</summary>
    Attribution? Attribution { get; }

    /// <summary>False when the service refuses; <see cref="Id"/> then stays null.</summary>
    Task<bool> Start(string appToken);

    /// <summary>Adds a value to every later report.</summary>
    void SetReportParameter(string key, string value);

    void TrackEvent(string token);

    void TrackAdRevenue(string source, double revenue, string currency, string network, string unit, string placement);
}
