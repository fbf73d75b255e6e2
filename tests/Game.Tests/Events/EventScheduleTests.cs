using Lumavale.Outside;
using Lumavale.Tests;

namespace Lumavale.Events;

public class EventScheduleTests : GameTest
{
    [Theory]
    [InlineData(RepeatTypes.Weeks, "2026-01-05 10:00", "2026-01-21 09:00", "01-19 10:00, 2, False, 01-26 10:00")]
    [InlineData(RepeatTypes.Weeks, "2026-01-05 10:00", "2026-01-12 12:00", "01-12 10:00, 1, True, 01-19 10:00")]
    [InlineData(RepeatTypes.Weeks, "2026-01-05 10:00", "2026-01-12 12:00:01", "01-12 10:00, 1, False, 01-19 10:00")]
    [InlineData(RepeatTypes.Weeks, "2026-01-05 10:00", "2025-06-01", "01-05 10:00, 0, False, 01-05 10:00")]
    [InlineData(RepeatTypes.Months, "2026-03-31 10:00", "2026-04-20", "03-31 10:00, 0, False, 04-30 10:00")]
    [InlineData(RepeatTypes.None, "2026-01-05 10:00", "2026-01-05 11:00", "01-05 10:00, 0, True, 12-31 23:59")] // of the year 9999: never again
    public void A_schedule_of_two_hours_knows_its_repeat(RepeatTypes type, string start, string now, string expected)
    {
        var schedule = new EventSchedule { Start = start, End = EventDates.Write(EventDates.Parse(start).AddHours(2)), RepeatType = type };
        OutsideWorld.UtcNow = EventDates.Parse(now);
        Assert.Equal(expected, $"{schedule.StartDate:MM-dd HH:mm}, {schedule.GetScheduleRepeatID}, {schedule.IsScheduleActive}, {schedule.NextStartDate:MM-dd HH:mm}");
    }
}
