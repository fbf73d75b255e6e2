namespace Lumavale.Outside.Adverts;

/// <summary>
/// Shows one advert, a rewarded clip that the game provides. There are no banners and no other formats, and nobody earns money. A load that fails is reported
/// once and then repeated until it succeeds.
/// </summary>
public sealed class LocalAdMediation : IAdMediation
{
    public const float SecondsBetweenLoads = 10;

    const float SecondsUntilLoadFails = 10, SecondsUntilShowFails = 8;
    const int NoFill = 204, NetworkError = -1000;

    readonly HashSet<string> loadingUnits = [], readyUnits = [];
    MediationSettings? settings;
    AdReport? lastReport;

    public static IAdMediation Current { get; set; } = new LocalAdMediation();

    /// <summary>Plays the clip until the player closes it; true when it was watched to its end.</summary>
    public static Func<Task<bool>>? Clip { get; set; }

    public event Action<AdReport>? Reported;

    public void Initialise(MediationSettings settings) => this.settings = settings;

    public void Load(AdFormat format, string unit)
    {
        if (format != AdFormat.Rewarded) Refuse(new AdReport(AdSignal.LoadFailed, format, unit)).Forget();
        else if (loadingUnits.Add(unit)) LoadClip(unit).Forget("Loading an advert");
    }

    public bool IsReady(AdFormat format, string unit) => format == AdFormat.Rewarded && readyUnits.Contains(unit);

    public void Show(AdFormat format, string unit, string placement)
    {
        var advert = new AdReport(AdSignal.DisplayFailed, format, unit) { Network = "Local", Placement = placement, RevenuePrecision = "exact" };
        (IsReady(format, unit) ? Play(advert) : Refuse(advert)).Forget("Showing an advert");
    }

    // There are no local banners.
    public void CreateBanner(string unit, Color background) { }

    public void HideBanner(string unit) { }

    public void DestroyBanner(string unit) { }

    public string Describe()
    {
        if (settings == null) return "Not initialised";
        string report = lastReport is { } last ? $"{last.Format} {last.Signal} {last.ErrorMessage}" : "none";
        return $"""
            Network: Local
            Consent to personal adverts: {settings.HasUserConsent}
            Test devices: {settings.TestDevices.Count}
            Ready: {string.Join(", ", readyUnits.DefaultIfEmpty("none"))}
            Loading: {string.Join(", ", loadingUnits.DefaultIfEmpty("none"))}
            Last report: {report}
            """;
    }

    async Task LoadClip(string unit)
    {
        bool isFirst = true;
        while (!await OutsideWorld.Reach("Adverts.Load", SecondsUntilLoadFails))
        {
            if (isFirst)
                Report(new AdReport(AdSignal.LoadFailed, AdFormat.Rewarded, unit) { ErrorCode = NetworkError, ErrorMessage = "The advert can't be loaded" });
            isFirst = false;
            await Wait.RealSeconds(SecondsBetweenLoads);
        }
        loadingUnits.Remove(unit);
        readyUnits.Add(unit);
    }

    async Task Play(AdReport advert)
    {
        readyUnits.Remove(advert.Unit);
        if (!await OutsideWorld.Reach("Adverts.Show", SecondsUntilShowFails) || Clip == null)
        {
            readyUnits.Add(advert.Unit);
            Report(advert with { ErrorCode = NetworkError, ErrorMessage = "The advert can't be shown" });
            return;
        }
        try
        {
            var watching = Clip();
            Report(advert with { Signal = AdSignal.Displayed });
            Report(advert with { Signal = AdSignal.RevenuePaid }); // a revenue of 0
            if (await watching) Report(advert with { Signal = AdSignal.ReceivedReward });
        }
        finally { Report(advert with { Signal = AdSignal.Hidden }); }
    }

    async Task Refuse(AdReport failure)
    {
        await Wait.Frames(OutsideWorld.DelayFrames);
        Report(failure with { ErrorCode = NoFill, ErrorMessage = "There is no such advert" });
    }

    void Report(AdReport report)
    {
        lastReport = report;
        if (settings is { VerboseLogging: true }) EngineLog.Info($"Adverts: {report}");
        Reported?.Invoke(report);
    }

    [BeforeFirstScene]
    static void Begin() => Current = new LocalAdMediation();
}
