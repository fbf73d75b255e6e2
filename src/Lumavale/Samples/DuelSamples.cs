using Lumavale.Events;
using Lumavale.Screens.Hub;
using Lumavale.UI;

namespace Lumavale.Samples;

/// <summary>The duel's screens fill themselves from its record: each sample writes one, and fetches its theme.</summary>
static class DuelSamples
{
    static VersusEventScriptable Duel => VersusEventScriptable.Current;

    [Sample("VersusEventMain"), Sample("VersusEventPromo"), Sample("VersusEventInfo")]
    static Task Invitation(UIPanel panel) => Prepare(null, minutesAgo: 90);

    [Sample("VersusEventMain"), Sample("VersusEventEOR")]
    static Task Running(UIPanel panel) => Prepare(14, minutesAgo: 21);

    [Sample("VersusEventMain")]
    static Task Won(UIPanel panel) => Prepare(24, minutesAgo: 31);

    [Sample("VersusEventMain")]
    static Task Lost(UIPanel panel) => Prepare(3, minutesAgo: 31);

    [Sample("VersusEventMain"), Sample("VersusEventPromo")]
    static Task Pause(UIPanel panel) => Prepare(null, minutesAgo: 40);

    [Sample("VersusEventMain"), Sample("VersusEventPromo")]
    static Task Ended(UIPanel panel) => Prepare(null, minutesAgo: 90, hoursLeft: 0);

    [Sample("VersusEventGiftbox")]
    static Task Prize(PNL_GiftBoxOpen box)
    {
        box.SetRewardData(Duel.reward);
        return Prepare(null, minutesAgo: 40);
    }

    /// <param name="points">The player's points; null when the duel that began <paramref name="minutesAgo"/> is closed.</param>
    /// <param name="minutesAgo">When the duel began. It lasts 30 minutes, and so does the pause after it.</param>
    static Task Prepare(int? points, int minutesAgo, int hoursLeft = 5)
    {
        var data = Duel.Data;
        var now = RealtimeEventService.CurrentUTCDateTimeInternal;
        data.EventIsActive = true;
        data.StartedEvents = 1;
        data.StartedCompetitions = 0;
        data.EventEndDate = EventDates.Write(now.AddHours(hoursLeft));
        Duel.ResetEvent(start: true, startCooldown: false);
        data.CompetitionTimestamp = now.AddMinutes(-minutesAgo).Ticks;
        data.VersusPoints = points ?? 0;
        if (points == null) Duel.ResetEvent(start: false, startCooldown: true); // reads CompetitionTimestamp to time the pause
        return Duel.DownloadEventAssets();
    }
}
