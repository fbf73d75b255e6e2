namespace Lumavale.Outside.Embedded;

/// <summary>Writes events to a log in the data folder, one line of JSON for each. A full log is renamed, and replaces the older one.</summary>
static class EventOperations
{
    const string FileName = "backend-events.log";
    const int LargestLog = 1 << 20;

    [Operation("Event")]
    static void WriteTelemetryEvents(Request request) => WriteEvents(request);

    [Operation("Event")]
    static void WriteEvents(Request request)
    {
        var lines = request.Body.Objects("Events").ConvertAll(entry => new JsonObject
        {
            ["Time"] = request.Backend.Now,
            ["Player"] = request.PlayerId,
            ["Name"] = $"{entry.Name("EventNamespace")}.{entry.Name("Name")}",
            ["Payload"] = entry.Json["Payload"]?.DeepClone(),
        }.ToJsonString());
        string file = Path.Combine(request.Backend.Folder, FileName);
        if (new FileInfo(file) is { Exists: true, Length: > LargestLog }) File.Move(file, file + ".old", overwrite: true);
        File.AppendAllLines(file, lines);
    }
}
