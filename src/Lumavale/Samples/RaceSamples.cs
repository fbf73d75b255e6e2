using Lumavale.Events;
using Lumavale.UI;

namespace Lumavale.Samples;

/// <summary>The race's screens fill themselves from its record: each sample writes one, and fetches its theme.</summary>
static class RaceSamples
{
    static RaceEventScriptable Race => RaceEventScriptable.Current;

    [Sample("RaceEventMain"), Sample("RaceEventInfo"), Sample("RaceEventFTUE")]
    static Task Running(UIPanel panel) => Prepare(260, [120, 310, 45, 190]);

    [Sample("RaceEventMain"), Sample("RaceEventInfo")]
    static Task Christmas(UIPanel panel) => Prepare(150, [220, 0, 345, 90], EventTheme.Christmas);

    // The first three racers with 460 points win.
    [Sample("RaceEventMain")]
    static async Task Won(PNL_RaceEvent_Main track)
    {
        await Prepare(472, [130, 488, 290, 410]);
        track.OnPopupShown(_ => track.placementGifts[0].UI_ShowTooltip());
    }

    [Sample("RaceEventMain")]
    static Task Lost(UIPanel panel) => Prepare(220, [480, 470, 40, 460]);

    [Sample("RaceEventPromo")]
    static Task Invitation(UIPanel panel) => Prepare(points: null, rivals: []);

    [Sample("RaceEventPromo")]
    static Task ChristmasInvitation(UIPanel panel) => Prepare(points: null, rivals: [], EventTheme.Christmas);

    [Sample("RaceEventPromo")]
    static Task Ended(UIPanel panel) => Prepare(points: null, rivals: [], hoursLeft: -1);

    [Sample("RaceEventGiftbox")]
    static Task First(PNL_RaceEvent_GiftBox box) => Prize(box, 0);

    [Sample("RaceEventGiftbox")]
    static Task Second(PNL_RaceEvent_GiftBox box) => Prize(box, 1);

    [Sample("RaceEventGiftbox")]
    static Task Third(PNL_RaceEvent_GiftBox box) => Prize(box, 2);

    static async Task Prize(PNL_RaceEvent_GiftBox box, int placement)
    {
        await Prepare(points: null, rivals: []);
        box.SetRewardData(Race.GetPlacementRewards(placement)!);
        box.SetUpRaceEvent(placement);
    }

    /// <param name="points">The player's points; null between two races.</param>
    static Task Prepare(int? points, int[] rivals, EventTheme theme = EventTheme.Generic, double hoursLeft = 5.2)
    {
        var data = Race.Data;
        var now = RealtimeEventService.CurrentUTCDateTimeInternal;
        data.EventIsActive = true;
        data.StartedEvents = 1;
        data.Theme = theme;
        data.EventEndDate = EventDates.Write(now.AddHours(hoursLeft));
        Race.ResetEvent(start: points != null);
        data.RacePoints = points ?? 0;
        data.SavedScores.scores = rivals;
        data.PopupFTUESeen = true;
        return Race.DownloadEventAssets();
    }
}
