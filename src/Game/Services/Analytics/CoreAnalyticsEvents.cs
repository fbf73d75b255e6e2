/*
 * Connects the game's events to the analytics service. HookEvents runs after the first scene and
 * subscribes two fillers, FillMachine and then FillPlayer, which write into the parameters of an
 * event, and listeners that turn clicks, startup steps and tutorial progress into events of their
 * own. Facts about the player, clicks and tutorial progress wait for a login: before it they are
 * left out or dropped, not stored for later. Startup steps have no such condition. The helpers
 * accept a backend or service that hasn't started, so that the fillers can run early.
 */
using System.Text.Json;
using Lumavale.Backend;
using Lumavale.Outside.Analytics;
using Lumavale.Outside.PlayFab;
using static Lumavale.Services.AnalyticsParameterNames;

namespace Lumavale.Services;

/// <summary>
/// Turns buttons, steps of the start and the tutorial into analytics events, and gives every event what is known of the machine and the player.
/// Levels, the store and the timed events add their own parameters: see <see cref="QVAnalyticsService.OnFillDefaultParameters"/>.
/// </summary>
public static class CoreAnalyticsEvents
{
    const string Missing = QVAnalyticsService.Missing, UnknownCountry = "A1";
    const int BytesPerMegabyte = 1_000_000; // unlike in Device.MemoryMegabytes, where it is 1 << 20

    // The members of these records are named as they are sent.
    public sealed record BatteryParameters(string currentCharge, string status);
    /// <summary>
    /// Six numbers of one type in a row: a swapped pair would still compile, so pass them by name.
    /// </summary>
    public sealed record MemoryFootprintParameters(
        long sysMemAvailable, long sysMemReserved, long sysMemUsed, long gcMemUsed, long audioMemUsed, long videoMemUsed);
    public sealed record FPSParameters(FPSFramesInfo frameRate, FrameAverages frameTime);
    /// <summary>
    /// The order is current, average, lowest, highest. GetFPSAnalytics passes them by position, so
    /// keep both in step.
    /// </summary>
    public sealed record FPSFramesInfo(long cur, long avg, long min, long max);
    public sealed record FrameAverages(string avg, string min, string max, long hits);

    /// <summary>The backend's id of the player; null before the login.</summary>
    public static string? PlayerId => Login?.AccountInfo?.PlayFabId;

    /// <summary>
    /// The server is touched only once it is ready. Before that this is null, and PlayerId and the
    /// country fall back with it.
    /// </summary>
    static PlayerCombinedInfo? Login => ServerService.Ready ? ServerService.Server.Authentication.LoginResultInfo : null;

    /// <summary>The service; null before it has started.</summary>
    public static T? Started<T>() where T : class => ServiceProvider.Ready && ServiceProvider.ServiceFullyInitialised<T>() ? Service.TryGet<T>() : null;

    /// <summary>A record as the text of a parameter.</summary>
    public static string Json(object value) => JsonSerializer.Serialize(value, value.GetType(), JsonHelper.Options);

    /// <summary>
    /// The charge is sent as text with four decimals: a level of 0.5 becomes "0.5000" in a culture
    /// that writes a decimal point.
    /// </summary>
    public static BatteryParameters GetBatteryAnalytics()
    {
        var (level, status) = Device.Battery;
        return new($"{level:0.0000}", status);
    }

    public static MemoryFootprintParameters GetMemoryFootprintParameters()
    {
        // Read once, because it is sent twice, as reserved and as used memory, and the two should
        // agree.
        long inUse = Device.MemoryInUse;
        // Shifting by 20 turns megabytes of 1 << 20 into bytes. The cast must come before the
        // shift, or an int would overflow from 2048 megabytes on: 8192 gives 8,589,934,592.
        return new(
            sysMemAvailable: (long)Device.MemoryMegabytes << 20, sysMemReserved: inUse, sysMemUsed: inUse,
            gcMemUsed: GC.GetGCMemoryInfo().TotalCommittedBytes, audioMemUsed: Sounds.MemoryInUse, videoMemUsed: Picture.MemoryInUse);
    }

    /// <summary>The back end also expects the main thread's time for a frame. Nobody measures it, so it is 0.</summary>
    public static FPSParameters GetFPSAnalytics()
    {
        // The property returns a copy of the struct, so the four rates belong to the same moment.
        var info = FPSTracker.FPSInfo;
        return new(new(info.CurrentFPS, info.AverageFPS, info.LowestFPSSeen, info.HighestFPSSeen), new("0.0000", "0.0000", "0.0000", hits: 0));
    }

    [AfterFirstScene]
    static void HookEvents()
    {
        // FPSTracker.StartCounting clears the figures before the first scene, which leaves the
        // lowest rate at 0, and Math.Min would hold it there. This call raises it to 60, so it has
        // to come after the clearing.
        FPSTracker.Initialise();
        // Both fillers assign by key, so they replace a value that the caller has set under the
        // same name. Only the parameters given through Offer depend on a request.
        QVAnalyticsService.OnFillDefaultParameters += (parameters, _) => FillMachine(parameters);
        QVAnalyticsService.OnFillDefaultParameters += (parameters, _) => FillPlayer(parameters);
        EventManager.Listen<UIButtonClickedEvent>((_, click) => ReportButton(click));
        // These steps can come before a login, so they are queued, with ignoreDefault set, and not
        // tested for a user as clicks are.
        EventManager.Listen<StartupStepEvent>((_, step) => QVAnalyticsService.FireEventQueued("startupStep", ignoreDefault: true, parameters: new()
        {
            [StartupStep.stepState] = step.stepState,
            [StartupStep.stepName] = step.stepName,
            [StartupStep.sdkMethod] = step.sdkMethod,
            [StartupStep.elapsedTime] = step.timeSeconds,
        }));
        EventManager.Listen<StartedFTUEEvent>((_, start) => ReportTutorial(start.FTUESectionId, start.FTUESectionIndex, "STARTED"));
        EventManager.Listen<CompletedFTUEEvent>((_, end) => ReportTutorial(end.FTUESectionId, end.FTUESectionIndex, "COMPLETED"));
        EventManager.Listen<StartedFTUEStepEvent>((_, step) =>
            ReportTutorial(step.FTUESectionId, step.FTUESectionIndex, "INPROGRESS", step.FTUEStepIndex, step.FTUEStepName));
    }

    static void FillMachine(Dictionary<string, object?> parameters)
    {
        // Null until the service has fully started. Its two ids are then sent as Missing, and the
        // rest is filled in as usual.
        var service = Started<QVAnalyticsService>();
        // The advertising id comes first, then the player's id, then an empty text. Unlike
        // playfabID below, it never becomes Missing here.
        parameters["customUserID"] = Device.AdvertisingId != "" ? Device.AdvertisingId : PlayerId ?? "";
        parameters["gaid"] = Device.AdvertisingId;
        parameters["idfa"] = Device.AdvertisingId;
        parameters["idfv"] = Missing;
        parameters["playfabID"] = PlayerId ?? Missing;
        parameters["deviceName"] = Device.Model;
        parameters["qonversionID"] = service?.GetQonversionID() ?? Missing;
        parameters["firebaseInstanceID"] = QVAnalyticsService.FirebaseInstanceID ?? Missing;
        parameters["systemMemory"] = Device.MemoryMegabytes;
        // Whole division drops the remainder, so 1,999,999 bytes count as 1. This unit is smaller
        // than the one of systemMemory above: 1 << 30 bytes give 1073 here, but 1024 there.
        parameters["totalReservedMemory"] = Device.MemoryInUse / BytesPerMegabyte;
        // False means that no garbage collection is awaited, so that reporting an event doesn't
        // hold up the game.
        parameters["currentMemoryUsage"] = GC.GetTotalMemory(false) / BytesPerMegabyte;
        parameters["adjustID"] = service?.GetAdjustID() ?? Missing;
        // Without an attribution these three parameters are absent, not Missing.
        if (Reporting.Attribution.Attribution is { } attribution)
        {
            parameters["adjustCampaign"] = attribution.Campaign;
            parameters["adjustCreative"] = attribution.Creative;
            parameters["adjustData"] = Json(attribution);
        }
        parameters["platform"] = Platform.Current.ToString();
        parameters["languageGame"] = LocManager.CurrentLanguage.ToString();
        parameters["clientVersion"] = CurrentBundleVersion.Version;
        parameters["appBundleID"] = CurrentBundleVersion.BundleVersion;
    }

    static void FillPlayer(Dictionary<string, object?> parameters)
    {
        // The battery, memory and frame figures below also wait for the login, though they don't
        // depend on the player.
        if (!ServerService.UserLoggedIn) return;
        var user = ServerService.User;
        parameters["isDeveloper"] = user.CoreData.HasBeenDev == 2;
        parameters["match3LevelIndex"] = user.CurrentMatch3Level;
        parameters["coins"] = user.Currency.Coins;
        parameters["stars"] = user.Currency.Stars;
        parameters["BatteryTrack"] = Json(GetBatteryAnalytics());
        parameters["MemoryTrack"] = Json(GetMemoryFootprintParameters());
        parameters["FrameTrack"] = Json(GetFPSAnalytics());
        // Any gap on the way, from no login to an empty list of locations, ends in UnknownCountry.
        parameters["userCountry"] = Login?.PlayerProfile?.Locations?.FirstOrDefault()?.CountryCode ?? UnknownCountry;
        // These two are added only to an event that asked for them.
        parameters.Offer("currentTaskID", user.TasksCompleteCount);
        parameters.Offer("currentSceneSequence", user.CurrentWeddingId);
    }

    /// <summary>
    /// Reports a click with its screen. Without a connected button uiSource is Missing, and without
    /// a screen type uiType repeats the screen's name.
    /// </summary>
    static void ReportButton(UIButtonClickedEvent click)
    {
        if (!ServerService.UserLoggedIn) return;
        var parameters = new Dictionary<string, object?>
        {
            ["uiAction"] = click.ButtonId,
            ["uiLocation"] = click.ScreenName,
            ["uiSource"] = click.ConnectedButtonId ?? Missing,
            ["uiType"] = click.ScreenType ?? click.ScreenName,
        }.Request("trophies", "currentCompetitionEventRank", "currentCascadeEventEndDate", "currentCascadeRewardStage", "totalCascadePoints");
        // The blocks describing the timed events are requested only for clicks that want them.
        // Here they are just markers, to be answered by whoever fills in parameters.
        if (click.IncludeEventInformation) parameters.Request(EventBlocks);
        QVAnalyticsService.FireEventStatic("uiInteraction", parameters);
    }

    /// <summary>
    /// The start and the end of a section leave out the step, so they carry index 0 and an empty
    /// name. Tell them from a step by ftueStatus, not by the index.
    /// </summary>
    static void ReportTutorial(string section, int sectionIndex, string status, int stepIndex = 0, string stepName = "")
    {
        if (!ServerService.UserLoggedIn) return;
        QVAnalyticsService.FireEventStatic("ftueEvent", new()
        {
            [FtueEvent.ftueSectionId] = section,
            [FtueEvent.ftueSectionIndex] = sectionIndex,
            [FtueEvent.ftueStatus] = status,
            [FtueEvent.ftueStepIndex] = stepIndex,
            [FtueEvent.ftueStepName] = stepName,
        });
    }
}
