namespace Lumavale.Outside.Analytics;

/// <summary>Reports every player as organic: no campaign brought them.</summary>
sealed class LocalAttribution(RecordBook book) : IAttribution
{
    const string Name = "Attribution";

    Task<bool>? start;

    public string? Id => start is { IsCompletedSuccessfully: true, Result: true } ? RecordBook.IdWith(Name) : null;

    public Attribution? Attribution => Id == null ? null : new Attribution("Organic", "", "");

    public Task<bool> Start(string appToken) => start = OutsideWorld.Reach($"{Name}.Start");

    public void SetReportParameter(string key, string value) => book.SetProperty(Name, key, value);

    public void TrackEvent(string token) => book.Write(Name, token);

    public void TrackAdRevenue(string source, double revenue, string currency, string network, string unit, string placement) =>
        book.Write(Name, "adRevenue", new { source, revenue, currency, network, unit, placement });
}
