namespace Lumavale.Outside.Analytics;

sealed class LocalAnalytics(RecordBook book) : IAnalytics
{
    const string Name = "Analytics";

    public string UserId => RecordBook.IdWith(Name);

    public async Task Initialise(string environment, string externalUserId)
    {
        if (!await OutsideWorld.Reach($"{Name}.Initialise")) throw new IOException("The analytics service can't be reached");
        book.SetProperty(Name, "environment", environment);
        book.SetProperty(Name, "externalUserId", externalUserId);
    }

    public void StartDataCollection() => book.StartCollection();

    public void CustomData(string eventName, IReadOnlyDictionary<string, object?> parameters) => book.Write(Name, eventName, parameters);

    public void Transaction(AnalyticsTransaction transaction) => book.Write(Name, "transaction", transaction);
}
