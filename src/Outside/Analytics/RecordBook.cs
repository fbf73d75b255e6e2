using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using Lumavale.Outside.Consent;

namespace Lumavale.Outside.Analytics;

/// <summary>
/// Writes everything that the game reports to a file in the data folder, as lines of JSON; nothing leaves the machine. Reports are dropped before
/// <see cref="StartCollection"/>, and while the player doesn't allow statistics. A full file is renamed and replaces the older one. Any thread may write.
/// </summary>
public sealed class RecordBook
{
    public const string FileName = "analytics.jsonl";

    const int LargestFile = 2 << 20;

    static readonly JsonSerializerOptions options = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Converters = { new JsonStringEnumConverter() },
    };

    readonly Lock gate = new();
    readonly string file = DataFolder.File(FileName);
    readonly Dictionary<string, string> properties = [];
    bool isCollecting;

    public void StartCollection()
    {
        isCollecting = true;
        WriteProperties();
        // Serialises an empty transaction in the background: this compiles the code before the first real one, which comes while a won level is celebrated.
        var products = new AnalyticsProduct(new("", 0), [new("", default, 0)], [new("", "", 0)]);
        Task.Run(() => Line("", "", new AnalyticsTransaction("", "", "", "", "", default, products, products)));
    }

    /// <summary>Sets a property of the player. Properties wait in memory until the collection starts.</summary>
    public void SetProperty(string service, string name, string value)
    {
        properties[$"{service}.{name}"] = value;
        WriteProperties();
    }

    public void Write(string service, string name, object? parameters = null)
    {
        if (!isCollecting || !ConsentPlatform.Current.Choice.Statistics) return;
        string line = Line(service, name, parameters);
        lock (gate)
        {
            try
            {
                if (new FileInfo(file) is { Exists: true, Length: > LargestFile }) File.Move(file, Path.ChangeExtension(file, "before.jsonl"), overwrite: true);
                File.AppendAllText(file, line + "\n");
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                isCollecting = false;
                EngineLog.Warning($"Nothing more is recorded: {error.Message}");
            }
        }
    }

    /// <summary>The random id of this installation with one service. The device's id isn't used, because it serves as a login.</summary>
    internal static string IdWith(string service)
    {
        string key = $"{service}.Id";
        if (!Preferences.Has(key)) Preferences.Set(key, Guid.NewGuid().ToString());
        return Preferences.GetString(key);
    }

    static string Line(string service, string name, object? parameters) =>
        JsonSerializer.Serialize(new { time = OutsideWorld.UtcNow, service, name, parameters }, options);

    void WriteProperties()
    {
        if (!isCollecting || properties.Count == 0) return;
        Write("Properties", "set", properties);
        properties.Clear();
    }
}
