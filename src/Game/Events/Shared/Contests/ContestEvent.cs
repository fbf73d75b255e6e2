using Lumavale.Backend;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>
/// A themed event whose instance holds one contest against simulated rivals after another. A contest is closed in the record that travels with
/// the claim of its prize, so that the backend stores the closed contest and grants the prize together.
/// </summary>
public abstract class ContestEvent<TPlayerData, TSchedule, TTheme> : RemoteRealtimeEvent<TPlayerData, TSchedule, TTheme>
    where TPlayerData : RemoteEventPlayerData, new()
    where TSchedule : RemoteEventSchedule
    where TTheme : RemoteEventThemeInfo
{
    public int unlockLevel = 35;

    /// <summary>When fewer minutes than this are left of the instance, no contest starts, and the instance may end.</summary>
    public int minutesBeforeEndStart = 30;

    public int UnlockLevel => unlockLevel;

    public bool IsUnlocked => CoreData.Match3Level >= unlockLevel;

    protected static UserCoreData CoreData => ServerService.User.CoreData;

    protected static IQVAnalyticsService? Analytics => Service.TryGet<IQVAnalyticsService>();

    protected double MinutesLeft => (PlayerEventData.EventEndDateTime - Now).TotalMinutes;

    protected bool HasScheduleWithTimeLeft => GetStartableSchedule() is { } schedule && (schedule.EndDate - Now).TotalMinutes >= minutesBeforeEndStart;

    /// <summary>Key under which the backend's answers bring changes of the record.</summary>
    protected abstract string ResponseKey { get; }

    public bool CanEndEvent(bool allowEarlyEnd) => PlayerEventData.EventIsActive && !OwesPlayer && MinutesLeft < (allowEarlyEnd ? minutesBeforeEndStart : 0);

    public override void TryEndEvent(bool save = true)
    {
        if (CanEndEvent(allowEarlyEnd: true)) base.TryEndEvent(save);
    }

    public override void InitializeEvent()
    {
        base.InitializeEvent();
        User.CustomUpdaterCallbacks[ResponseKey] = changes => TakeInAnswer(changes, EventID);
    }

    /// <summary>A reminder of the event's next start; none when no schedule has one.</summary>
    protected IEnumerable<EventReminder> StartingSoon(string id, LocID text) =>
        from schedule in eventSchedules.Where(each => !each.IsScheduleActive && each.NextStartDate > Now).OrderBy(each => each.NextStartDate).Take(1)
        select new EventReminder(id, schedule.NextStartDate, text);

    /// <summary>True while the theme is missing. It is then downloaded.</summary>
    protected bool WaitsForTheme()
    {
        if (!NeedsDownload) return false;
        DownloadEventAssets().Forget(Name);
        return true;
    }

    /// <summary>Calls the backend with a request that carries the record.</summary>
    protected async Task<AzureResponseCommon?> Send<TRequest>(TRequest request) where TRequest : CommonFunctionModel.Request
    {
        AzureResponseCommon? response = null;
        await RunClaim(async () => response = (await CallBackend(ServerService.User, request)).To<AzureResponseCommon>());
        return response;
    }

    /// <summary>Closes a contest and claims its prize. If the claim fails, the record is put back, so that the prize can be claimed again.</summary>
    /// <param name="closeContest">Changes the record, and makes the request.</param>
    protected async Task Claim<TRequest>(Func<TRequest> closeContest) where TRequest : CommonFunctionModel.Request
    {
        var record = TypedPlayerEventData;
        var before = JsonHelper.ToNode(record);
        try { await Send(closeContest()); }
        catch
        {
            JsonHelper.Populate(before, record);
            throw;
        }
    }

    protected static void RecordGain(string name, Func<IQVAnalyticsService, AnalyticsProduct> received) =>
        Analytics?.RecordTransaction(source: name, name, isSink: false, TransactionKind.SALE, received(Analytics), new AnalyticsProduct());
}
