namespace Lumavale.Outside.Analytics;

sealed class LocalSocialEvents(RecordBook book) : ISocialEvents
{
    public bool IsInitialised { get; private set; }

    public async Task Initialise() => IsInitialised = await OutsideWorld.Reach("SocialEvents.Initialise");

    public void LogAppEvent(string name, IReadOnlyDictionary<string, object?>? parameters = null) => book.Write("Social", name, parameters);
}
