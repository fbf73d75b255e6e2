using Lumavale.Outside;
using Lumavale.Tests;

namespace Lumavale.Events;

public class CalendarTests : PlayerGameTest
{
    /// <summary>From Sunday on. The daily rush runs every day.</summary>
    static readonly string[] week = ["duel, planes", "diamonds, party", "diamonds, duel", "lottery, race", "lottery, race", "lottery, offer", "party, planes"];

    static readonly (string Look, DateTime First, int Days)[] seasons =
        [("race Christmas", new(2026, 12, 23), 2), ("offer ValentinesDay", new(2026, 2, 13), 1), ("offer Halloween", new(2026, 10, 30), 1), ("offer BlackFriday", new(2026, 11, 27), 1)];

    [Fact]
    public void Three_events_run_on_every_day_of_two_years_and_a_season_changes_the_look_of_one()
    {
        HasCalendarOfGame = true;
        RunOnly<BaseRealtimeEvent>();
        Start(level: 40);
        var events = QVRealtimeEventService.AuthoredEvents.ToList();
        for (var day = new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc); day.Year < 2028; day = day.AddDays(1))
        {
            string expected = week[(int)day.DayOfWeek] + ", rush";
            foreach (var season in seasons.Where(season => day >= season.First && (day - season.First).Days % (52 * 7) < season.Days))
                expected = expected.Replace(season.Look.Split(' ')[0], season.Look);
            // Not nearer to midnight: repeats are counted in single precision.
            foreach (var time in (DateTime[])[day.AddMinutes(1), day.AddHours(12), day.AddDays(1).AddMinutes(-1)])
            {
                OutsideWorld.UtcNow = time;
                Assert.Equal((time, expected), (time, string.Join(", ", events.Where(each => each.HasActiveSchedule).Select(NameOf).Order())));
            }
        }
    }

    static string NameOf(BaseRealtimeEvent running) => running switch
    {
        CascadeEventScriptable cascade => cascade.GetFirstActiveSchedule()!.ScheduleID,
        RaceEventScriptable race when race.GetFirstActiveSchedule()!.Theme is not EventTheme.Generic and var theme => $"race {theme}",
        EndlessOfferScriptable offer when offer.GetFirstActiveSchedule()!.ScheduleSkin is not EndlessOfferSkin.Default and var skin => $"offer {skin}",
        _ => running.Key.Split('/')[1],
    };
}
