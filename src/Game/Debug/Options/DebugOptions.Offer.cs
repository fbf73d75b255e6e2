using Lumavale.Events;

namespace Lumavale.Debugging;

public sealed partial class DebugOptions
{
    const string EndlessOffer = "EndlessOffer", NoOffer = "No Endless Offer Event";

    [Listed(EndlessOffer, "Number of gifts that were taken", Min = 0)]
    public int CurrentStage
    {
        get => Offer.TypedPlayerEventData.CurrentStage;
        set
        {
            Offer.TypedPlayerEventData.CurrentStage = value;
            RunOnDebuggerClose(Offer.SaveEventDataAsync);
        }
    }

    [Listed(EndlessOffer, DisplayName = "Schedule")]
    public string EndlessModeEventStatus => EndlessOfferScriptable.Current?.PlayerEventData switch
    {
        null => NoOffer,
        { EventIsActive: true } record when !HasDates(record) => InvalidDates,
        { EventIsActive: true, EventEndDateTime: var end } => end < Now ? "Event Ended!" : "Time Remaining ~ " + TimeUntil(end),
        _ => Offer.GetFirstInactiveSchedule()?.NextStartDate is not { } next ? NoSchedule
            : next < Now ? "No upcoming event!"
            : "Time To Next Event ~ " + TimeUntil(next),
    };

    static EndlessOfferScriptable Offer => EndlessOfferScriptable.Current ?? throw new InvalidOperationException(NoOffer);

    [Listed(EndlessOffer, "Starts the offer for a week")]
    public Task ForceStartEndlessOffer()
    {
        var schedule = Offer.EventSchedules[0];
        var record = new EndlessOfferPlayerData { ScheduleName = schedule.ScheduleName, CurrentSkin = schedule.ScheduleSkin };
        return Replace(Offer, Started(record, TimeSpan.FromDays(7)));
    }

    [Listed(EndlessOffer, "Ends the offer in ten seconds")]
    public Task ForceEndEndlessOffer()
    {
        EndIn(Offer.PlayerEventData, Moment);
        return Offer.SaveEventDataAsync();
    }

    [Listed(EndlessOffer)]
    public Task ForceClearEndlessOfferData()
    {
        // An open screen may still count down to the end of the old record.
        EndIn(Offer.PlayerEventData, Moment);
        return Replace(Offer, new EndlessOfferPlayerData());
    }
}
