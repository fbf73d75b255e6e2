namespace Lumavale.Events;

/// <summary>
/// When an event may run: a first stretch of time and how it repeats. Dates are UTC ticks, as the server's documents patch them; authors write
/// <c>&lt;Item Start="2024-08-05" End="2024-08-07" RepeatType="Weeks"/&gt;</c>. An event may derive a schedule that carries more.
/// </summary>
public class EventSchedule
{
    /// <summary>No repeat begins before the first date or after the second.</summary>
    public long ScheduleActivationDate, ScheduleDeactivationDate = DateTime.MaxValue.Ticks;

    /// <summary>Start and end of the first repeat. All repeats are equally long.</summary>
    public long ScheduleStartDate, ScheduleEndDate = DateTime.MaxValue.Ticks;

    public RepeatTypes RepeatType;
    public int RepeatMultiplier = 1;

    /// <summary>How long an instance lasts from the moment that it starts; 0 when it lasts until its repeat ends.</summary>
    public int EventDurationSeconds;

    public string scheduleID = "";

    /// <summary>Start of the first repeat as a text. Setting it also sets the activation date.</summary>
    public string Start
    {
        get => EventDates.Write(Utc(ScheduleStartDate));
        set
        {
            ScheduleStartDate = EventDates.Parse(value).Ticks;
            ScheduleActivationDate = ScheduleStartDate;
        }
    }

    public string End
    {
        get => EventDates.Write(Utc(ScheduleEndDate));
        set => ScheduleEndDate = EventDates.Parse(value).Ticks;
    }

    public string ScheduleID => scheduleID;

    /// <summary>Start of the current repeat.</summary>
    public DateTime StartDate => Repeat(0).Start;

    public DateTime NextStartDate => StartDate > Now ? StartDate : Repeat(1).Start;

    /// <summary>End of an instance that starts now.</summary>
    public DateTime EndDate => EventDurationSeconds < 1 ? RepeatEnd : Now.AddSeconds(EventDurationSeconds);

    public virtual bool IsScheduleActive => StartDate <= Now && Now <= RepeatEnd;

    public int GetScheduleRepeatID => Repeat(0).Id;

    static DateTime Now => RealtimeEventService.CurrentUTCDateTimeInternal;

    DateTime RepeatEnd => GetEventScheduleEndDate(StartDate, Utc(ScheduleStartDate), Utc(ScheduleEndDate));

    /// <summary>The repeat that began last, or the one that comes <paramref name="additional"/> later.</summary>
    public static (DateTime Start, int Id) GetScheduleMostRecentRepeat(
        DateTime start, DateTime activation, DateTime deactivation, RepeatTypes type, int multiplier, int additional)
    {
        var now = Now < activation ? activation : Now;
        if (type == RepeatTypes.None) return (additional < 1 ? start : Utc(DateTime.MaxValue.Ticks), 0);
        if (type == RepeatTypes.Months)
        {
            int last = Whole(MonthsTo(deactivation), multiplier);
            int month = Math.Min(Whole(MonthsTo(now), multiplier), last);
            if (start.AddMonths(multiplier * month) > now) month--; // This month's repeat has yet to begin.
            month = Math.Min(month + additional, last);
            return (start.AddMonths(multiplier * month), month);
        }
        int period = multiplier * type switch
        {
            RepeatTypes.Minutes => 1,
            RepeatTypes.Hours => 60,
            RepeatTypes.Days => 24 * 60,
            RepeatTypes.Weeks => 7 * 24 * 60,
            _ => 0,
        };
        if (period == 0) return (start, 0);
        int most = Whole((deactivation - start).TotalMinutes, period);
        int count = Math.Min(Whole((now - start).TotalMinutes, period), most);
        if (start.AddMinutes((double)count * period) < activation) count++;
        count = Math.Min(count + additional, most);
        return (start.AddMinutes((double)count * period), count);

        int MonthsTo(DateTime date) => date.Month + 12 * (date.Year - start.Year) - start.Month;
    }

    public static DateTime GetEventScheduleEndDate(DateTime repeatStart, DateTime baseStart, DateTime baseEnd) =>
        Utc(Math.Min(repeatStart.Ticks + (baseEnd - baseStart).Ticks, DateTime.MaxValue.Ticks));

    (DateTime Start, int Id) Repeat(int additional) => GetScheduleMostRecentRepeat(
        Utc(ScheduleStartDate), Utc(ScheduleActivationDate), Utc(ScheduleDeactivationDate), RepeatType, RepeatMultiplier, additional);

    /// <summary>Number of whole periods. It is computed in single precision, as the ids of stored repeats were.</summary>
    static int Whole(double length, int period) => (int)MathF.Floor((float)length / period);

    static DateTime Utc(long ticks) => new(ticks, DateTimeKind.Utc);
}
