namespace Lumavale.Outside.Adverts;

/// <summary>What has happened to an advert.</summary>
public sealed record AdReport(AdSignal Signal, AdFormat Format, string Unit)
{
    public string Network { get; init; } = "";

    public string Placement { get; init; } = "";

    /// <summary>In US dollars.</summary>
    public double Revenue { get; init; }

    public string RevenuePrecision { get; init; } = "";

    public int ErrorCode { get; init; }

    public string ErrorMessage { get; init; } = "";
}
